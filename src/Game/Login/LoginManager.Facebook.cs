using Brisko.Authentication;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Lexaloo.Game;

// The social network that the player may have connected. Where there is none, each way ends at once.
public sealed partial class LoginManager
{
    /// <summary>Whether there is a network to connect to.</summary>
    public bool HasFacebook => FacebookChannel is not null;

    public bool IsLoggedInToFacebook => CurrentState.Value == LoginState.LoggedInToFacebook;

    /// <summary>Who the player is there, also when the connection has lapsed.</summary>
    public string? FacebookId => Model.FacebookId;

    private LoginChannelBase? FacebookChannel =>
        _authFlow.LoginChannels.FirstOrDefault(static channel =>
            channel.AuthenticationMethod == AuthenticationMethod.Facebook
        );

    /// <summary>Connects the network to the player who is logged in.</summary>
    public async Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> LoginToFacebook()
    {
        var attached = await _authFlow.Attach(AuthenticationMethod.Facebook);
        LoginTaxonomy.TrackFacebookConnect(
            attached.IsSuccessful
                ? null
                : attached.ErrorValue?.Match(
                    static _ => LoginError.AuthMethodAlreadyAttached,
                    static error => error.LoginError
                ) ?? LoginError.Unknown
        );
        if (attached.IsSuccessful)
            SetFacebookUser(_facebook?.CurrentAccessToken);
        return attached;
    }

    /// <summary>Lets the player in by the network, or keeps a guest's games with it.</summary>
    public async Task<LoginResult> LoginWithFacebook()
    {
        var result = await Attach(AuthenticationMethod.Facebook);
        if (result.IsSuccessful)
            SetFacebookUser(_facebook?.CurrentAccessToken);
        return result;
    }

    /// <returns>Whether the network has let him go.</returns>
    public async Task<bool> DisconnectFromFacebook()
    {
        if (FacebookChannel is not { } channel)
            return false;
        _authTracking.SettingsAction(TrackSettingsAction.FacebookDisconnect);
        var loggedOut = await channel.Logout();
        if (!loggedOut.IsSuccessful)
        {
            Log<LoginManager>.Error("Can't logout Facebook! error = {0}", loggedOut.ErrorInfo);
            return false;
        }
        _authTracking.SettingsAction(TrackSettingsAction.FacebookDisconnect, TrackPromptAction.Success);
        SetFacebookUser(null);
        return true;
    }

    // After a start the network may still know him.
    private void ReconnectFacebookAuthIfNeeded()
    {
        if (_facebook?.CurrentAccessToken is { } token && token.UserId == FacebookId)
            SetFacebookToken(token);
    }

    private void SetFacebookUser(FacebookAccessToken? token)
    {
        Model.FacebookId = token?.UserId;
        SetFacebookToken(token);
        Save();
    }

    private void SetFacebookToken(FacebookAccessToken? token)
    {
        _requests.SetFacebookToken(token?.TokenString);
        if (IsLoggedIn.Value)
            _states.ChangeState(token is null ? LoginState.LoggedIn : LoginState.LoggedInToFacebook);
    }
}
