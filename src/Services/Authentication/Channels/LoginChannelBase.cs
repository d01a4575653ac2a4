using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Another provider that knows who the player is, such as a social network.</summary>
public abstract class LoginChannelBase
{
    public abstract AuthenticationMethod AuthenticationMethod { get; }

    /// <summary>Whether a player who is logged in there can log in here without being asked anything.</summary>
    public abstract bool SupportsFrictionless { get; }

    public abstract Task<bool> IsAuthenticated { get; }

    public virtual string? AuthenticationToken => null;

    /// <summary>Credentials that the identity service accepts.</summary>
    public abstract Task<Result<LoginCredentials, LoginChannelErrorInfo>> Login();

    public abstract Task<Result<LoginCredentials, LoginChannelErrorInfo>> LoginFrictionless();

    public abstract Task<Result<LoginChannelErrorInfo>> Logout();
}
