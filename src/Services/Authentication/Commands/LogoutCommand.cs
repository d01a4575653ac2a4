using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Ends the session and forgets the account on this device.</summary>
internal sealed class LogoutCommand() : IdentityCommandBase<Unit>(IdentityErrorCategory.Logout)
{
    protected override async Task<Result<Unit, IdentityErrorInfo>> OnExecute()
    {
        if (Account is not { } account)
            return Error(IdentityError.NotLoggedIn);
        await Task.WhenAll(Context.LoginChannels.Where(IsInUse).Select(LogOut));
        Context.Delete(account);
        Context.ClearSession();
        return Success(default);
    }

    private bool IsInUse(LoginChannelBase channel) =>
        AuthenticationFlowUtils.IsBriskoEmailAccount(channel.AuthenticationMethod)
            ? Account?.UserAccount?.Email != null
            : channel.AuthenticationMethod != AuthenticationMethod.Facebook || Account?.UserAccount?.Facebook != null;

    /// <summary>A provider that fails keeps nobody logged in here.</summary>
    private static async Task LogOut(LoginChannelBase channel)
    {
        try
        {
            await channel.Logout();
        }
        catch (Exception e)
        {
            Log<AuthenticationFlow>.Error(e, "Logging out of {0} failed", channel.AuthenticationMethod);
        }
    }
}
