using Brisko.Core.Util;
using Brisko.Plenk.Services.Protection;

namespace Brisko.Authentication;

public sealed class SsoTokenStorePreferences(PreferencesBase preferences, ProtectedText protection, string appId)
    : SsoTokenStoreBase
{
    private readonly StoredRecords<SsoTokenInfo> _tokens = new(
        preferences,
        $"brisko_sso_tokens_v2_{appId}",
        protection,
        SsoTokenInfo.Parse
    );

    /// <summary>Of several that an older version left, the first one counts that was issued.</summary>
    public override SsoTokenInfo? Get() => _tokens.Read().MinBy(token => token.SsoToken.IssuedAt);

    public override void Save(SsoTokenInfo ssoTokenInfo) => _tokens.Write([ssoTokenInfo]);

    public override void Delete()
    {
        preferences.DeleteKey(_tokens.Key);
        preferences.Save();
    }
}
