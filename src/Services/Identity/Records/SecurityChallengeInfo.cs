using Brisko.Core.JsonUtil;

namespace Brisko.Plenk.Services.Identity;

/// <summary>The ways in which the service lets a player prove himself; null are those it doesn't offer.</summary>
public sealed record SecurityChallengeInfo(
    SecurityChallengeInfo.Option? FaceboookId = null,
    SecurityChallengeInfo.Option? EmailAuthId = null,
    SecurityChallengeInfo.Option? EmailPasswordId = null,
    SecurityChallengeInfo.Option? Captcha = null
) : IdentityRecord
{
    public static SecurityChallengeInfo? Parse(JsonReader? reader) => RecordReader.Read(reader, Read);

    /// <summary>Takes the options out of the object that errors have around them.</summary>
    public static SecurityChallengeInfo? ParseUnwrapping(JsonReader? reader) =>
        RecordReader.Read(reader, json => new Wrapper(json.Record("security_challenge_options", Read)))?.Info;

    internal static SecurityChallengeInfo Read(RecordReader json) =>
        new(
            json.Record("facebook", Option.Read),
            json.Record("email_authcode", Option.Read),
            json.Record("email_password", Option.Read),
            json.Record("captcha", Option.Read)
        );

    private protected override void Write(RecordWriter json) =>
        json.Put("facebook", FaceboookId)
            .Put("email_authcode", EmailAuthId)
            .Put("email_password", EmailPasswordId)
            .Put("captcha", Captcha);

    public sealed record Option(string? Id, string? Label = null) : IdentityRecord
    {
        internal static Option Read(RecordReader json) => new(json.Text("id"), json.Text("label"));

        private protected override void Write(RecordWriter json) => json.PutSecret("id", Id).PutSecret("label", Label);
    }

    private sealed record Wrapper(SecurityChallengeInfo? Info);
}
