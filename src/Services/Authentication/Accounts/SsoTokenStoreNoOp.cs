namespace Brisko.Authentication;

/// <summary>For apps that take no part in the single sign-on.</summary>
public sealed class SsoTokenStoreNoOp : SsoTokenStoreBase
{
    public override SsoTokenInfo? Get() => null;

    public override void Save(SsoTokenInfo ssoTokenInfo) { }

    public override void Delete() { }
}
