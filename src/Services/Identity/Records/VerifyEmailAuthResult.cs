using Brisko.Core.JsonUtil;

namespace Brisko.Plenk.Services.Identity;

/// <param name="Token">Logs the owner of the address in.</param>
public sealed record VerifyEmailAuthResult(string? Token) : IdentityRecord
{
    public static VerifyEmailAuthResult? Parse(JsonReader? reader) =>
        RecordReader.Read(reader, json => new VerifyEmailAuthResult(json.Text("email_token")));

    private protected override void Write(RecordWriter json) => json.PutSecret("email_token", Token);
}
