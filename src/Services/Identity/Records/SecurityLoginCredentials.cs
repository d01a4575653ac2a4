namespace Brisko.Plenk.Services.Identity;

/// <summary>The answer to a security challenge.</summary>
public sealed record SecurityLoginCredentials(SecurityLoginType Type, string? Identifier, string? Secret)
    : IdentityRecord
{
    private protected override void Write(RecordWriter json) =>
        json.Put("type", IdentityServiceUtils.ToServiceString(Type))
            .PutSecret("id", Identifier)
            .PutSecret("secret", Secret);
}
