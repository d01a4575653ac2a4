using Brisko.Authentication;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Common.Events;

namespace Lexaloo.Game;

// The way out, which the game's restart goes at the same time: it authenticates only once the account is logged out.
public sealed partial class LoginManager
{
    private static readonly TimeSpan LongestSending = TimeSpan.FromSeconds(5);

    private Task _restart = Task.CompletedTask;
    private bool _isNextKnown;
    private Task<Result<LogoutError>>? _logout;

    /// <summary>Ends when the title screen takes input. A second one at the same time is the first one.</summary>
    public Task<Result<LogoutError>> Logout() => _logout is { IsCompleted: false } ? _logout : _logout = LogoutAsync();

    /// <summary>Sends first what still waits.</summary>
    /// <param name="loseUnsent">Whether to log out even if something can't be sent, which deletes it.</param>
    /// <returns>Whether the player was logged out; otherwise he must be asked.</returns>
    public async Task<bool> LogoutFromSettings(bool loseUnsent)
    {
        if (!loseUnsent && !await SendWhatWaits())
            return false;
        var vrid = _session.Session.Value?.Vrid.Value;
        _authTracking.SettingsAction(TrackSettingsAction.Logout);
        // Whoever looks at this device next isn't to hear of the player's games.
        await Task.WhenAny(_userService.UnregisterForPushNotifications(), TaskUtil.Delay(LongestSending));
        // What he did last may have gone out and been answered meanwhile.
        if (!loseUnsent && !await SendWhatWaits())
            return false;
        if ((await Logout()).IsSuccessful)
        {
            _authTracking.SettingsAction(TrackSettingsAction.Logout, TrackPromptAction.Success);
            LoginTaxonomy.TrackGuestAuthAssociateLogoutWithVridChange(vrid);
        }
        return true;
    }

    private async Task<Result<LogoutError>> LogoutAsync()
    {
        _recovery.GiveUp();
        // Begins once all have heard that nobody plays.
        var loggingOut = _session.LogOut(isLocked: CurrentState.Value == LoginState.Locked);
        await LeavePlayer(loggingOut);
        return await loggingOut;
    }

    /// <summary>Leads to the title screen, and lets nothing of the player remain for the next one.</summary>
    /// <param name="loggingOut">None when the next one is logged in already.</param>
    private async Task LeavePlayer(Task? loggingOut = null)
    {
        _isInLogoutFlow.Value = true;
        _isNextKnown = loggingOut is null;
        try
        {
            _states.ChangeState(LoginState.LoggedOut);
            if (loggingOut is null)
                _session.ForgetRequests();
            else
                await loggingOut;
            await TitleScreen();
            await ForgetPlayer();
        }
        finally
        {
            _isNextKnown = false;
            _isInLogoutFlow.Value = false;
        }
    }

    private async Task TitleScreen()
    {
        try
        {
            await _restart;
        }
        catch (Exception e)
        {
            Log<LoginManager>.Error(e, "The game didn't come back to its title screen");
        }
    }

    /// <summary>What is answered may leave something else to send. Who can't send it the second time either has no line.</summary>
    private async Task<bool> SendWhatWaits()
    {
        var end = TaskUtil.Delay(LongestSending);
        List<IWaitingToSend> tried = [];
        var tries = 0;
        while (true)
        {
            var waiting = _waitingToSend().Where(static sender => sender.HasSomethingToSend).ToList();
            tries = waiting.SequenceEqual(tried) ? tries + 1 : 1;
            if (waiting.Count == 0 || end.IsCompleted || tries > 2)
                return waiting.Count == 0;
            await Task.WhenAny(Task.WhenAll(waiting.Select(static sender => sender.SendNow())), end);
            tried = waiting;
        }
    }

    /// <summary>Each step runs, whatever another one does.</summary>
    private async Task ForgetPlayer()
    {
        // What he had set off may have asked on since.
        _session.ForgetRequests();
        _requests.SetFacebookToken(null);
        Try(() => GameEventBus.Instance.Dispatch(new UserLoggedOutEvent()));
        await LocalStorageService.Instance.ClearAll();
        Try(TriggerReInitializationForAllInjectables);
        await WhenInitialized;

        static void Try(Action step)
        {
            try
            {
                step();
            }
            catch (Exception e)
            {
                Log<LoginManager>.Error(e, "A step of the log-out failed");
            }
        }
    }
}
