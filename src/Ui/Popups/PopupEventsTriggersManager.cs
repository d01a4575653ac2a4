using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Tells of the moments at which popups may show. Before the start is over, there is only that.</summary>
public sealed class PopupEventsTriggersManager
    : InjectableBase,
        IEventSubscriber<WarmLaunchedEvent>,
        IEventSubscriber<HandledPopupTriggerEvent>,
        IEventSubscriber<DidNavigateEvent>
{
    private const string ColdLaunch = "OnColdLaunch";
    private static readonly TimeSpan GamesPatience = TimeSpan.FromSeconds(10);

    private readonly UserManager _users;
    private readonly GamesManager _games;
    private readonly DeepLinkManager _links;
    private EventHandle<WarmLaunchedEvent>? _warmLaunched;
    private EventHandle<HandledPopupTriggerEvent>? _handled;
    private EventHandle<DidNavigateEvent>? _didNavigate;
    private int _login;
    private bool _isStartOver;

    public PopupEventsTriggersManager(UserManager users, GamesManager games, DeepLinkManager links)
    {
        (_users, _games, _links) = (users, games, links);
        Init(users, games);
    }

    /// <summary>Says that a moment has come.</summary>
    public void TrySendTrigger(string key)
    {
        if (_isStartOver)
            GameEventBus.Instance.Dispatch(new PopupTriggerEvent(key));
    }

    public void OnEvent(WarmLaunchedEvent eventData) =>
        GameEventBus.Instance.Dispatch(new PopupTriggerEvent("OnWarmLaunch"));

    public void OnEvent(HandledPopupTriggerEvent eventData) => _isStartOver |= eventData.TriggerKey == ColdLaunch;

    public void OnEvent(DidNavigateEvent eventData)
    {
        if (eventData.ToRoute.RouteName == NavigationRoute.Games)
            TrySendTrigger("OnEnterGamelist");
    }

    protected override void InitializeInternal()
    {
        GameEventBus.Instance.Subscribe(this, ref _handled);
        GameEventBus.Instance.Subscribe(this, ref _didNavigate);
        _isStartOver = false;
        Launch(++_login).DoNotAwait(Log<PopupEventsTriggersManager>.Instance);
    }

    protected override void DeInitializeInternal()
    {
        _login++;
        GameEventBus.Instance.Unsubscribe(ref _warmLaunched);
        GameEventBus.Instance.Unsubscribe(ref _handled);
        GameEventBus.Instance.Unsubscribe(ref _didNavigate);
    }

    private async Task Launch(int login)
    {
        await _users.WhenCurrentUserProfile;
        if (login != _login)
            return;
        GameEventBus.Instance.Subscribe(this, ref _warmLaunched);
        await _links.WhenLaunchDeeplinkHandled;
        // Only with the games it is known whether the player is new. They may not come at all.
        await Task.WhenAny(
            _games.HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync(),
            TaskUtil.Delay(GamesPatience, default)
        );
        if (login == _login)
            GameEventBus.Instance.Dispatch(new PopupTriggerEvent(ColdLaunch));
    }
}
