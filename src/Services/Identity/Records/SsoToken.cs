using Brisko.Core.JsonUtil;

namespace Brisko.Plenk.Services.Identity;

/// <summary>Logs the player in to all apps of the maker.</summary>
public sealed record SsoToken(
    string Token,
    DateTime IssuedAt,
    IReadOnlySet<AuthenticationMethod> AuthenticationContexts
) : IdentityRecord
{
    public static SsoToken? Parse(JsonReader? reader) => RecordReader.Read(reader, Read);

    public bool Equals(SsoToken? other) => HasSameJson(other);

    public override int GetHashCode() => Token.GetHashCode(StringComparison.Ordinal);

    internal static SsoToken Read(RecordReader json) =>
        new(
            json.Text("token") ?? "",
            json.Time("issued_at"),
            IdentityServiceUtils.ReadAuthenticationContexts(json, nameof(SsoToken))
        );

    private protected override void Write(RecordWriter json) =>
        json.PutSecret("token", Token)
            .Put("issued_at", IssuedAt)
            .PutValue("auth_context", IdentityServiceUtils.ToServiceStrings(AuthenticationContexts));
}
