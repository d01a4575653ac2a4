using Brisko.Core.JsonUtil;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>A person, and the token that logs him in to every app of the maker.</summary>
public sealed record SsoTokenInfo(UserAccount UserAccount, SsoToken SsoToken) : IdentityRecord
{
    /// <returns>Null when a part is missing.</returns>
    public static SsoTokenInfo? Parse(JsonReader? reader) =>
        RecordReader.Read(reader, json => new Stored(
            json.Record("user_account", UserAccount.Read),
            json.Record("sso_token", SsoToken.Read)
        ))
            is { User: { } user, Sso: { } sso }
            ? new(user, sso)
            : null;

    private protected override void Write(RecordWriter json) =>
        json.Put("user_account", UserAccount).Put("sso_token", SsoToken);

    private sealed record Stored(UserAccount? User, SsoToken? Sso);
}
