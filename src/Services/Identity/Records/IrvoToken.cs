using Brisko.Core.JsonUtil;

namespace Brisko.Plenk.Services.Identity;

/// <summary>Authorises the player's requests.</summary>
/// <param name="AuthenticationContexts">By what he has proved who he is.</param>
public sealed record IrvoToken(
    string Token,
    DateTime IssuedAt,
    DateTime ExpiresAt,
    IReadOnlySet<AuthenticationMethod> AuthenticationContexts
) : IdentityRecord
{
    public static IrvoToken? Parse(JsonReader? reader) => RecordReader.Read(reader, Read);

    public bool Equals(IrvoToken? other) => HasSameJson(other);

    public override int GetHashCode() => Token.GetHashCode(StringComparison.Ordinal);

    internal static IrvoToken Read(RecordReader json) =>
        new(
            json.Text("token") ?? "",
            json.Time("issued_at"),
            json.Time("expires_at"),
            IdentityServiceUtils.ReadAuthenticationContexts(json, nameof(IrvoToken))
        );

    private protected override void Write(RecordWriter json) =>
        json.PutSecret("token", Token)
            .Put("issued_at", IssuedAt)
            .Put("expires_at", ExpiresAt)
            .PutValue("auth_context", IdentityServiceUtils.ToServiceStrings(AuthenticationContexts));
}
