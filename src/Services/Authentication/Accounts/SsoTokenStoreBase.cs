namespace Brisko.Authentication;

/// <summary>The token that logs the player in to all apps of the maker; there is one at most.</summary>
public abstract class SsoTokenStoreBase
{
    public abstract SsoTokenInfo? Get();

    public abstract void Save(SsoTokenInfo ssoTokenInfo);

    public abstract void Delete();
}
