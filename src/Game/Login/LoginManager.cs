using Brisko.Authentication;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.States;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Game;

/// <summary>
/// Who plays. Binds the account that is logged in to a user of the game's back end, and keeps that for the next start.
/// </summary>
public sealed partial class LoginManager : InjectableBaseWithModel<LoginManagerModel>
{
    private readonly PlenkSession _session;
    private readonly AuthenticationFlowBase _authFlow;
    private readonly AuthenticationFlowTracking _authTracking;
    private readonly AccountStoreBase _accountStore;
    private readonly ISessionService _sessionService;
    private readonly IUserService _userService;
    private readonly LoginRecovery _recovery;
    private readonly QSRService _requests;
    private readonly FacebookWrapperBase? _facebook;
    private readonly ConfigManager _config;
    private readonly Func<IEnumerable<IWaitingToSend>> _waitingToSend;
    private readonly Func<ITitleScreen?> _titleScreen;
    private readonly Func<IRunningGame?> _game;
    private readonly Func<ExvoManager?> _experiments;
    private readonly StateMachine<LoginState> _states = new("Login", LoginState.Unknown);
    private readonly Observable<LoginState> _currentState = new(LoginState.Unknown);
    private readonly Observable<bool> _isLoggedIn = new(false);
    private readonly Observable<bool> _isInLogoutFlow = new(false);
    private readonly Observable<LoginStateTransition> _transition = new(new(LoginState.Unknown, LoginState.Unknown));

    /// <param name="facebook">None where there is no social network.</param>
    /// <param name="waitingToSend">All that must send something before a log-out.</param>
    /// <param name="titleScreen">Made later; none in tools.</param>
    /// <param name="game">None in tools.</param>
    /// <param name="experiments">Made later.</param>
    public LoginManager(
        PlenkSession session,
        AuthenticationFlowBase authFlow,
        AuthenticationFlowTracking authTracking,
        AccountStoreBase accountStore,
        ISessionService sessionService,
        IUserService userService,
        LoginRecovery recovery,
        QSRService requests,
        FacebookWrapperBase? facebook,
        ConfigManager config,
        Func<IEnumerable<IWaitingToSend>> waitingToSend,
        Func<ITitleScreen?> titleScreen,
        Func<IRunningGame?> game,
        Func<ExvoManager?> experiments
    )
    {
        _session = session;
        _authFlow = authFlow;
        _authTracking = authTracking;
        _accountStore = accountStore;
        _sessionService = sessionService;
        _userService = userService;
        _recovery = recovery;
        _requests = requests;
        _facebook = facebook;
        _config = config;
        _waitingToSend = waitingToSend;
        _titleScreen = titleScreen;
        _game = game;
        _experiments = experiments;
        _states.StateChanged += HandleStateChanged;
        _session.Session.Changed += HandleSessionChanged;
        Init();
    }

    public IReadOnlyObservable<LoginState> CurrentState => _currentState;

    public IReadOnlyObservable<bool> IsLoggedIn => _isLoggedIn;

    /// <summary>While it is set, the title screen takes no input and nothing navigates back.</summary>
    public IReadOnlyObservable<bool> IsInLogoutFlow => _isInLogoutFlow;

    public IReadOnlyObservable<LoginStateTransition> LoginStateTransition => _transition;

    public Pid Pid => IsLoggedIn.Value ? Model.LastMatchingPid : default;

    public HqxId HqxId => Model.HqxId;

    public string? IrvoToken => _authFlow.Account?.IrvoToken.Token;

    public string? SsoToken => _authFlow.Account?.SsoToken?.Token;

    public string? IrvoEmail => _authFlow.Account?.UserAccount?.Email?.Id;

    /// <summary>Whether only this device can log in to the player's account.</summary>
    public bool IsGuestUser => _authFlow.Account is { IsAnonymous: true };

    /// <summary>The guests who played on this device.</summary>
    public IEnumerable<Pid> AnonymousPids =>
        _accountStore
            .GetAccounts()
            .Where(account => account.IsAnonymous)
            .Select(account => account.GameAccount.PlayerId);

    /// <summary>The back end lets the player in no more.</summary>
    public void Lock()
    {
        Log<LoginManager>.Warn("ACCOUNT LOCKED VIA COMPLIANCE");
        _states.ChangeState(LoginState.Locked);
    }

    protected override void InitializeDefaults()
    {
        base.InitializeDefaults();
        (_asked, _record) = (default, null);
    }

    protected override void Dispose(bool disposing)
    {
        _session.Session.Changed -= HandleSessionChanged;
        base.Dispose(disposing);
    }

    private void HandleStateChanged(object? sender, StateChangedEventArgs<LoginState> e)
    {
        Log<LoginManager>.Info("Login State Changed from {0} to {1}", e.FromState, e.ToState);
        CrashReporter.LeaveBreadcrumb("Login State Changed", $"{e.FromState} to {e.ToState}");
        _currentState.Value = e.ToState;
        CrashReporter.AddMetadata("player", IsIn(e.ToState) ? $"{HqxId}" : "nobody");
        _isLoggedIn.Value = IsIn(e.ToState);
        _transition.Value = new(e.FromState, e.ToState);
        if ((IsIn(e.FromState) || e.FromState == LoginState.Locked) && e.ToState == LoginState.LoggedOut)
            _restart = _game()?.Restart(_isNextKnown) ?? Task.CompletedTask;

        static bool IsIn(LoginState state) => state is LoginState.LoggedIn or LoginState.LoggedInToFacebook;
    }

    /// <summary>An account that the identity service knows no more leaves its player before a game that answers nothing.</summary>
    private void HandleSessionChanged(object? sender, EventArgs? e)
    {
        if (_session.Session.Value == null && IsLoggedIn.Value && !IsInLogoutFlow.Value)
            Logout().DoNotAwait(Log<LoginManager>.Instance);
    }
}
