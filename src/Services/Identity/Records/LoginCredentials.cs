namespace Brisko.Plenk.Services.Identity;

/// <summary>With what a player logs in.</summary>
/// <param name="Identifier">The address, for a login by e-mail.</param>
/// <param name="Secret">A password, a code or a token.</param>
public sealed record LoginCredentials(
    AuthenticationMethod Type,
    string? Identifier = null,
    string? Secret = null,
    IReadOnlyDictionary<string, object?>? ExtraMetaData = null
) : IdentityRecord
{
    public bool Equals(LoginCredentials? other) => HasSameJson(other);

    public override int GetHashCode() => HashCode.Combine(Type, Identifier, Secret);

    private protected override void Write(RecordWriter json) =>
        json.Put("type", IdentityServiceUtils.ToServiceString(Type))
            .PutSecret("id", Identifier)
            .PutSecret("secret", Secret)
            .PutValue("extra", ExtraMetaData);
}
