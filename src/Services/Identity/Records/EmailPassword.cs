namespace Brisko.Plenk.Services.Identity;

/// <summary>Whether the account has a password, and of which kind.</summary>
public sealed record EmailPassword(bool Verified, bool Connected, PasswordType? MatchedPassword = null) : IdentityRecord
{
    internal static EmailPassword Read(RecordReader json) =>
        new(
            json.Flag("verified"),
            json.Flag("connected"),
            IdentityServiceUtils.ReadPasswordType(json.Text("matched_password"))
        );

    private protected override void Write(RecordWriter json) =>
        json.Put("verified", Verified).Put("connected", Connected).Put("matched_password", MatchedPassword?.ToString());
}
