/*
 * Starts the logins a player can ask for and links them to navigation, dialogs and game events.
 * Each public login method hands LoginWithLoginTask a delegate that does the work on the login
 * manager, so nothing starts before that delegate is called. The email login passes _addressUse as
 * a lambda as well: MayLeaveGuest settles the value during the login, and a copy taken at the
 * start would be stale. The constructor registers the router and the deep link handler,
 * InitializeInternal subscribes to the events, and _pendingLoginFlow tells a running check whether
 * its login is still the current one.
 */
using Brisko.Authentication;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Lexaloo.People;

/// <summary>
/// Turns each way of logging in into screens and one result. One login runs at a time; a second one is the same as the
/// first.
/// </summary>
public sealed partial class LoginUIManager
    : InjectableBase,
        INavigationRouter,
        ITitleScreen,
        IDeepLinkHandler,
        IEventSubscriber<PromptEmailLoginEvent>,
        IEventSubscriber<PromptAuthCodeEvent>
{
    private readonly LoginManager _login;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly AuthCodeUIManager _authCodes;
    private readonly IrvoPostAuthManager _emails;
    private readonly ExvoManager _experiments;
    private readonly UserManager _users;
    /// <summary>
    /// This and the functions below are called at each use, not kept as objects. Support and portal
    /// may answer null, and callers must allow for it: Help then returns at once, and the button of
    /// the blocked dialog gets a completed task.
    /// </summary>
    private readonly Func<ICustomerSupport?> _support;
    private readonly Func<ICompliancePortal?> _portal;
    private readonly Func<EconomyManager> _economy;
    private readonly Func<ConfigManager> _config;
    private readonly Func<GuestEmailRefresh> _refreshEmail;
    private GuestEmailRefresh? _emailRefresh;
    /// <summary>
    /// Shown to others only as read-only. The title screen listens to it and takes no clicks on its
    /// login buttons while it is true.
    /// </summary>
    private readonly Observable<bool> _isLoggingIn = new(false);
    /// <summary>
    /// Doubles as a token: MayLeaveGuest compares it with the flow it was given once its awaits are
    /// over, and returns false if they differ. Whoever replaces a login must therefore replace this
    /// too.
    /// </summary>
    private BriskoAccountLoginFlow? _pendingLoginFlow;
    private Task<Result<LoginErrorInfo>>? _loginTask;

    public LoginUIManager(
        LoginManager login,
        DialogManager dialogs,
        NavigationManager navigation,
        AuthCodeUIManager authCodes,
        IrvoPostAuthManager emails,
        ExvoManager experiments,
        UserManager users,
        Func<ICustomerSupport?> support,
        Func<ICompliancePortal?> portal,
        Func<EconomyManager> economy,
        Func<ConfigManager> config,
        Func<GuestEmailRefresh> refreshEmail,
        IReadOnlyObservable<bool> isOnline,
        DeepLinkManager links
    )
    {
        _login = login;
        _dialogs = dialogs;
        _navigation = navigation;
        _authCodes = authCodes;
        _emails = emails;
        _experiments = experiments;
        _users = users;
        _support = support;
        _portal = portal;
        _economy = economy;
        _config = config;
        _refreshEmail = refreshEmail;
        // Acts only on the way back online; going offline returns early. With invokeNow false,
        // building the manager closes nothing by itself.
        Own(
            new DataFlowAction(
                () =>
                {
                    if (!isOnline.Value)
                        return;
                    _isSaidByGame = false;
                    CloseNoConnection();
                },
                invokeNow: false,
                isOnline
            )
        );
        navigation.RegisterRouter(this);
        links.RegisterDeepLinkHandler(DeepLinkHandler.LoginUIManager, this);
        Init(login, dialogs, navigation, authCodes, emails, experiments);
    }

    public NavigationRoot NavigationRoot => NavigationRoot.Login;

    /// <summary>Whether the player waits for an answer, and not it for him.</summary>
    public IReadOnlyObservable<bool> IsLoggingIn => _isLoggingIn;

    /// <summary>
    /// Worked out at each read from the root that is current then, so reads before and after a
    /// navigation may give different routes.
    /// </summary>
    private LoginRoutes Routes => LoginRoutes.From(_navigation.CurrentRoot.Value);

    public async Task Show()
    {
        // A log-out may come while a dialog still leads back.
        await _navigation.WhenNotNavigating;
        await _navigation.NavigateToAsync(NavigationRoute.Login);
    }

    /// <summary>
    /// Refuses just one case: a route to either code page whose login parameters carry no
    /// AuthCodeFlow, since that page would have no login to complete. The same route with
    /// parameters of another type, or with none, passes, and so does every other route.
    /// </summary>
    public bool ValidateRoute(NavigationRouteModel route) =>
        route is not { RouteName: NavigationRoute.LoginPromptAuthCode or NavigationRoute.LoginPromptAuthCodeGuestAuth }
        || route.Parameters is not LoginNavigationRouteParameters { AuthCodeFlow: null };

    /// <summary>
    /// A route that is no dialog counts as handled, with nothing opened here. For a dialog the
    /// result is that of NavigateToDialog.
    /// </summary>
    public async Task<bool> NavigateTo(NavigationRouteModel route) =>
        !route.IsDialogNavigationRoute || await _navigation.NavigateToDialog(route, shouldQueueBackOnDialogClose: true);

    /// <summary>The title screen's first button.</summary>
    public void LoginWithGuest()
    {
        // With the experiment on, a click only opens the dialog and no login begins here.
        // Otherwise the login starts at once and its result is dropped; a caller who needs the
        // result uses LoginWithGuestFlow.
        if (ShouldShowPlayAsGuestConfirmationDialog)
            ShowGuestAuthDialog(GuestAuthDialogType.GuestAuthLoginDialog);
        else
            LoginWithGuestFlow().DoNotAwait(Log<LoginUIManager>.Instance);
    }

    public Task<Result<LoginErrorInfo>> LoginWithGuestFlow()
    {
        LoginTaxonomy.TrackGuestAuthPlayAsGuest();
        LoginTaxonomy.TrackGuestAuthAssociateGuestLoginWithVridChange();
        // A guest proves nothing about himself, hence null for the authentication method.
        return LoginWithLoginTask(_login.LoginAsGuest, null, fromLoginScreen: true);
    }

    /// <summary>Asks for an address, and ends with the whole login.</summary>
    /// <param name="afterLogin">As for <see cref="ShowGuestAuthDialog"/>.</param>
    public Task<Result<LoginErrorInfo>> LoginWithEmail(bool fromLoginScreen, Action? afterLogin = null) =>
        LoginWithLoginTask(
            () => _login.AttachWithUnverifiedEmail(() => _addressUse),
            AuthenticationMethod.BriskoEmailUnverified,
            fromLoginScreen,
            afterLogin
        );

    /// <param name="afterLogin">As for <see cref="ShowGuestAuthDialog"/>.</param>
    public Task<Result<LoginErrorInfo>> LoginWithFacebook(bool fromLoginScreen, Action? afterLogin = null) =>
        LoginWithLoginTask(_login.LoginWithFacebook, AuthenticationMethod.Facebook, fromLoginScreen, afterLogin);

    /// <summary>
    /// MayLoseUnsent goes along as a callback, so the question can be put in the middle of the
    /// login. Only a plain yes lets it go on: a dialog closed without an answer gives null, which
    /// counts as no.
    /// </summary>
    public Task<Result<LoginErrorInfo>> LoginWithEmailPassword(string email, string password) =>
        LoginWithLoginTask(
            () => _login.Login(email, password, MayLoseUnsent),
            AuthenticationMethod.BriskoEmailPassword,
            fromLoginScreen: true
        );

    /// <summary>Leads a guest to the address that keeps his games, and others to the one they have.</summary>
    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        if (_login.IsGuestUser)
            LoginWithEmail(fromLoginScreen: false).DoNotAwait(Log<LoginUIManager>.Instance);
        else
            _navigation.NavigateTo(NavigationRoute.EditProfile);
        // Answers without waiting, because an email login lasts as long as the player takes to
        // type.
        return Task.CompletedTask;
    }

    /// <summary>
    /// Each IEventSubscriber interface that the class declares has its line here. A new one needs
    /// both, for the interface only supplies OnEvent.
    /// </summary>
    protected override void InitializeInternal()
    {
        Events.Add<PromptEmailLoginEvent>(this);
        Events.Add<PromptAuthCodeEvent>(this);
        Events.Add<OfflineModeEvent>(() =>
        {
            // The handler on isOnline in the constructor clears this again when the connection is
            // back.
            _isSaidByGame = true;
            CloseNoConnection();
        });
        Events.Add<AccountSuspendedEvent>(this);
        Events.Add<AccountBlockedEvent>(this);
        Events.Add<AccountDeletedEvent>(this);
        Events.Add<AccountBannedEvent>(this);
        Events.Add<AccountBannedCtaPressedEvent>(this);
        Events.Add<GuestAuthSurfaceGameCapDialogEvent>(this);
        // Asked for at each initialisation, because DeInitializeInternal disposes the one before.
        // It is null until then, hence the null check there.
        _emailRefresh = _refreshEmail();
    }

    protected override void DeInitializeInternal() => _emailRefresh?.Dispose();

    /// <summary>The title screen may differ for the next player.</summary>
    protected override void DoLogout()
    {
        _sentEmail = "";
        // Not awaited, so a log-out needn't wait for the network.
        _experiments.FetchPreAuthLaunchExperiments().DoNotAwait(Log<LoginUIManager>.Instance);
    }
}
