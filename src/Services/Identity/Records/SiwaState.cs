using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Identity;

/// <summary>A login by the account of another platform.</summary>
public sealed record SiwaState(
    Vrid Id,
    bool Verified,
    string? Name = null,
    string? AccessToken = null,
    string? RefreshToken = null
) : IdentityRecord
{
    internal static SiwaState Read(RecordReader json) =>
        new(
            json.Id("vrid") is { } id ? new Vrid(id) : default,
            json.Flag("verified"),
            json.Text("name"),
            json.Text("access_token"),
            json.Text("refresh_token")
        );

    private protected override void Write(RecordWriter json) =>
        json.Put("vrid", Id.ToString())
            .Put("verified", Verified)
            .PutSecret("name", Name)
            .PutSecret("access_token", AccessToken)
            .PutSecret("refresh_token", RefreshToken);
}
