using Brisko.Authentication;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Lexaloo.People;

// The way of one login, from its first question to the game.
public sealed partial class LoginUIManager
{
    private bool _wasAskedForCode;

    /// <summary>The address that was sent and isn't proved yet. Whoever has mistyped it mends it.</summary>
    private string _sentEmail = "";

    private bool _takesOtherEmail;

    /// <summary>The last address that was typed, and what becomes of it.</summary>
    private (BriskoAccountLoginFlow? Flow, Task Answer) _submission = (null, Task.CompletedTask);

    /// <summary>Whether the guest of this device has games, asked while the code is on its way.</summary>
    private Task<bool?> _hasPlayed = Task.FromResult<bool?>(null);
    private DialogController? _noConnection;

    /// <summary>What lay open as the code was asked for, that page included. Where he goes from there he stays.</summary>
    private DialogBase[]? _pagesUntilCode;

    /// <summary>The game itself says that the connection is away.</summary>
    private bool _isSaidByGame;

    /// <summary>Unless the player is logged in already and only changes his address.</summary>
    public void OnEvent(PromptEmailLoginEvent prompt)
    {
        if (!_emails.IsAddOrUpdateEmailPending)
            AskForEmail(prompt.LoginFlow).DoNotAwait(Log<LoginUIManager>.Instance);
    }

    /// <summary>The player may have given up the address to which the code was sent.</summary>
    public void OnEvent(PromptAuthCodeEvent prompt)
    {
        if (_submission.Answer.IsCompleted || _emails.IsAddOrUpdateEmailPending)
            return;
        if (_submission.Flow == _pendingLoginFlow)
            AskForCode(prompt.AuthCodeFlow).DoNotAwait(Log<LoginUIManager>.Instance);
        else
            prompt.AuthCodeFlow.Cancel();
    }

    /// <summary>Goes on with the address that the player typed.</summary>
    /// <returns>What is wrong with it; null when the login needs its screen no more.</returns>
    public async Task<LoginError?> SubmitEmail(string email)
    {
        if (_pendingLoginFlow is not { } flow)
            return LoginError.Unknown;
        // Whatever still comes for an address that was given up is dropped before this one is sent.
        await _submission.Answer;
        if (_pendingLoginFlow != flow)
            return null;
        _wasAskedForCode = false;
        _sentEmail = email;
        _login.AskAboutEmail(email);
        if (_login.IsGuestUser)
            _hasPlayed = _login.IsLoggedIn.Value ? Task.FromResult<bool?>(true) : _login.CheckSessionVridExistsOnHqx();
        var answer = flow.SubmitIdentifier(email);
        _submission = (flow, answer);
        var result = await answer;
        if (!result.IsSuccessful)
        {
            var refusal = result.ErrorInfo.Error.Match<LoginError?>(_ => null, error => error.LoginError);
            if (refusal != null && !_wasAskedForCode)
                return refusal;
            flow.Fail(result.ErrorInfo);
        }
        if (_pendingLoginFlow == flow)
            _pendingLoginFlow = null;
        return null;
    }

    /// <summary>The player left the screen that asked him.</summary>
    public void CancelLoginFlow()
    {
        _authCodes.CancelAuthCodeFlow();
        if (_pendingLoginFlow is { CompletionTask.IsCompleted: false } flow)
            flow.Cancel();
        _pendingLoginFlow = null;
        _pagesUntilCode = null;
    }

    /// <summary>The login that the page for the code now ends begins anew with its address.</summary>
    public void TakeOtherEmail() => _takesOtherEmail = true;

    private async Task AskForEmail(BriskoAccountLoginFlow flow)
    {
        CancelLoginFlow();
        _pendingLoginFlow = flow;
        if (!await _navigation.NavigateToAsync(Routes.Email, new LoginNavigationRouteParameters { Email = _sentEmail }))
            flow.Cancel();
    }

    public void ShowPasswordEmailOption(string email, bool fromAuthCodePrompt)
    {
        CancelLoginFlow();
        if (fromAuthCodePrompt)
            LoginTaxonomy.TrackNavigateToPasswordFromAuthCodeScreen();
        _navigation.NavigateTo(
            Routes.Password,
            new LoginNavigationRouteParameters { Email = email, BackNavigationParams = new(Routes.Back, Replace: true) }
        );
    }

    private Task<Result<LoginErrorInfo>> LoginWithLoginTask(
        Func<Task<Result<Either<AttachConflict, LoginErrorInfo>>>> login,
        AuthenticationMethod? method,
        bool fromLoginScreen,
        Action? afterLogin = null
    ) =>
        _loginTask is { IsCompleted: false }
            ? _loginTask
            : _loginTask = RunLogins(() => RunLogin(login, method, fromLoginScreen, afterLogin));

    private async Task<Result<LoginErrorInfo>> RunLogins(Func<Task<Result<LoginErrorInfo>>> run)
    {
        while (true)
        {
            _takesOtherEmail = false;
            var result = await run();
            if (result.IsSuccessful || !_takesOtherEmail)
                return result;
            // The page that was left leads back first.
            await _navigation.WhenNotNavigating;
        }
    }

    private async Task<Result<LoginErrorInfo>> RunLogin(
        Func<Task<Result<Either<AttachConflict, LoginErrorInfo>>>> login,
        AuthenticationMethod? method,
        bool fromLoginScreen,
        Action? afterLogin
    )
    {
        _isLoggingIn.Value = true;
        _addressUse = AddressUse.Attach;
        _pagesUntilCode = null;
        var (wasGuest, player, pid) = (_login.IsGuestUser, _login.HqxId, _login.Pid);
        try
        {
            var result = await login();
            var isOwner = _addressUse == AddressUse.OwnAccount && _newAddress is null;
            // He goes on as the player to whom the login belongs. A guest's own games stay on this device.
            if (!result.IsSuccessful && FindConflict(result.ErrorInfo.Error) is { } conflict)
                (result, afterLogin, isOwner) = (
                    await _login.LoginWithAttachConflictLoginCredentials(conflict.LoginCredentials, MayLoseUnsent),
                    null,
                    true
                );
            if (!result.IsSuccessful)
                return Report(
                    result.ErrorInfo.Error.Match(_ => new(LoginError.UnresolvableAttachConflict), e => e),
                    isSaidByScreen: method == AuthenticationMethod.BriskoEmailPassword
                );
            (_newAddress, _sentEmail) = (null, "");
            if (isOwner)
                LoginTaxonomy.TrackGuestAuthAssociateLoginWithVridChange(pid.Value, fromLoginScreen);
            if (method != null)
                GameEventBus.Instance.Dispatch(new GuestAuthNewAttachSuccessEvent());
            if (_pagesUntilCode is { } pages)
                _dialogs.CloseEligibleDialogs(pages, animateOut: true);
            else
                _dialogs.CloseAllEligibleDialogs(animateOut: true);
            if (afterLogin is not null)
            {
                // The screens of the login lead back first.
                await _navigation.WhenNotNavigating;
                afterLogin();
            }
            if (wasGuest && player == _login.HqxId)
                SayThatGamesAreKept();
            return Result<LoginErrorInfo>.Success();
        }
        catch (Exception e)
        {
            Log<LoginUIManager>.Error(e, "A login failed");
            return Report(new(LoginError.Unknown));
        }
        finally
        {
            _isLoggingIn.Value = false;
        }
    }

    private static void SayThatGamesAreKept() =>
        new StandardInlineNotificationConfig
        {
            MessageLocKey = "guest_auth_games_kept",
            Icon = AssetRef.Of("icons/check-circle"),
            Rank = BannerRank.Answer,
        }.Show();

    /// <summary>Says what went wrong, unless the player himself ended it.</summary>
    /// <param name="isSaidByScreen">The one that asked stays open, and knows why it failed.</param>
    private Result<LoginErrorInfo> Report(LoginErrorInfo error, bool isSaidByScreen = false)
    {
        if (error.LoginError == LoginError.SecuringCanceledLogin)
        {
            _newAddress = null;
            GameEventBus.Instance.Dispatch(new RequestAuthCodeDialogCloseEvent());
        }
        else if (!IsLocked)
        {
            Log<LoginUIManager>.Error("LoginWithLoginTask failed: {0}", error.LoginError);
            if (!isSaidByScreen)
                _dialogs.CloseAllEligibleDialogs(animateOut: true);
            if (error.LoginError == LoginError.NoConnection)
                ShowNoConnection();
            else if (!isSaidByScreen)
                _dialogs.SpawnStandardErrorDialog();
        }
        return Result<LoginErrorInfo>.Error(error);
    }

    /// <summary>Until the connection is back, or the game itself says that it is away.</summary>
    public void ShowNoConnection(ViewModelBase? parent = null)
    {
        if (!_isSaidByGame)
            _noConnection = _dialogs.SpawnStandardDialog("LoginNoConnectionDialog", parent: parent);
    }

    private void CloseNoConnection()
    {
        if (!_noConnection.IsNullOrClosed())
            _noConnection!.Close();
        _noConnection = null;
    }

    private async Task AskForCode(BriskoAccountAuthCodeFlow flow)
    {
        var login = _pendingLoginFlow;
        var goesOn = await MayLeaveGuest(flow.Identifier, login);
        var beginsPlayer = goesOn && await BeginsPlayer(flow.Identifier);
        // The player may have left the page for the address meanwhile, which ended the login.
        if (!goesOn || login != _pendingLoginFlow)
        {
            flow.Cancel();
            return;
        }
        _wasAskedForCode = true;
        _authCodes.SetAuthCodeContext(flow);
        // The dialogs lead back as they close, and the page below them stays.
        _dialogs.CloseEligibleDialogs(
            _dialogs.DialogStack.AllDialogs.Where(static one => !one.IsPage),
            animateOut: true
        );
        await _navigation.WhenNotNavigating;
        var isAsked = await _navigation.NavigateToAsync(
            Routes.Code,
            new LoginNavigationRouteParameters
            {
                AuthCodeFlow = flow,
                BeginsPlayer = beginsPlayer,
                BackNavigationParams = new(Routes.Back, Replace: true),
            }
        );
        if (isAsked)
            _pagesUntilCode = [.. _dialogs.DialogStack.AllDialogs];
        else
            flow.Cancel();
    }

    private static AttachConflict? FindConflict(Either<AttachConflict, LoginErrorInfo> error) =>
        error.Match<AttachConflict?>(conflict => conflict, _ => null);
}
