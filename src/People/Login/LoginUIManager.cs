using Brisko.Authentication;
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.Plenk.Services.Identity;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

/// <summary>
/// Turns each way of logging in into screens and one result. One login runs at a time; a second one is the same as the
/// first.
/// </summary>
public sealed partial class LoginUIManager
    : InjectableBase,
        INavigationRouter,
        ITitleScreen,
        IEventSubscriber<PromptEmailLoginEvent>,
        IEventSubscriber<PromptAuthCodeEvent>
{
    private readonly LoginManager _login;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly AuthCodeUIManager _authCodes;
    private readonly Observable<bool> _isLoggingIn = new(false);
    private BriskoAccountLoginFlow? _pendingLoginFlow;
    private Task<Result<LoginErrorInfo>>? _loginTask;
    private EventHandle<PromptEmailLoginEvent>? _promptEmail;
    private EventHandle<PromptAuthCodeEvent>? _promptAuthCode;

    public LoginUIManager(
        LoginManager login,
        DialogManager dialogs,
        NavigationManager navigation,
        AuthCodeUIManager authCodes
    )
    {
        _login = login;
        _dialogs = dialogs;
        _navigation = navigation;
        _authCodes = authCodes;
        navigation.RegisterRouter(this);
        Init(login, dialogs, navigation, authCodes);
    }

    public NavigationRoot NavigationRoot => NavigationRoot.Login;

    /// <summary>Whether the player waits for an answer, and not it for him.</summary>
    public IReadOnlyObservable<bool> IsLoggingIn => _isLoggingIn;

    private LoginRoutes Routes => LoginRoutes.From(_navigation.CurrentRoot.Value);

    public Task Show() => _navigation.NavigateToAsync(NavigationRoute.Login);

    public bool ValidateRoute(NavigationRouteModel route) =>
        route is not { RouteName: NavigationRoute.LoginPromptAuthCode or NavigationRoute.LoginPromptAuthCodeGuestAuth }
        || route.Parameters is not LoginNavigationRouteParameters { AuthCodeFlow: null };

    public async Task<bool> NavigateTo(NavigationRouteModel route) =>
        !route.IsDialogNavigationRoute || await _navigation.NavigateToDialog(route, shouldQueueBackOnDialogClose: true);

    public Task<Result<LoginErrorInfo>> LoginWithGuest()
    {
        LoginTaxonomy.TrackGuestAuthPlayAsGuest();
        LoginTaxonomy.TrackGuestAuthAssociateGuestLoginWithVridChange();
        return LoginWithLoginTask(_login.LoginAsGuest, null, fromLoginScreen: true);
    }

    /// <summary>Asks for an address, and ends with the whole login.</summary>
    public Task<Result<LoginErrorInfo>> LoginWithEmail(bool fromLoginScreen) =>
        LoginWithLoginTask(
            _login.AttachWithUnverifiedEmail,
            AuthenticationMethod.BriskoEmailUnverified,
            fromLoginScreen
        );

    public Task<Result<LoginErrorInfo>> LoginWithEmailPassword(string email, string password) =>
        LoginWithLoginTask(
            () => _login.Login(email, password),
            AuthenticationMethod.BriskoEmailPassword,
            fromLoginScreen: true
        );

    protected override void InitializeInternal()
    {
        GameEventBus.Instance.Subscribe(this, ref _promptEmail);
        GameEventBus.Instance.Subscribe(this, ref _promptAuthCode);
    }

    protected override void DeInitializeInternal()
    {
        GameEventBus.Instance.Unsubscribe(ref _promptEmail);
        GameEventBus.Instance.Unsubscribe(ref _promptAuthCode);
    }
}
