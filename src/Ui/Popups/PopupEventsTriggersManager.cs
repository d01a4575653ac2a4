using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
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
    private const string AmongGames = "OnEnterGamelist";

    private static readonly TimeSpan GamesPatience = TimeSpan.FromSeconds(10);

    private readonly UserManager _users;
    private readonly GamesManager _games;
    private readonly DeepLinkManager _links;
    private int _login;
    private bool _isAmongGames;
    private bool _hasOpenedAmongGames;

    /// <summary>The player has left his games before what the game opens with could come.</summary>
    private bool _isOpeningDue;

    /// <summary>A moment that has come before the start was over, and lasts for as long as the player stays there.</summary>
    private PopupTriggerEvent? _early;

    public PopupEventsTriggersManager(UserManager users, GamesManager games, DeepLinkManager links)
    {
        (_users, _games, _links) = (users, games, links);
        Init(users, games);
    }

    /// <summary>The player has been shown what the game opens with.</summary>
    public bool IsStartOver { get; private set; }

    /// <summary>He has left his games since the game has opened, and was back, be the start over or not.</summary>
    public bool HasComeBack { get; private set; }

    private bool HasLeft => _hasOpenedAmongGames && !_isAmongGames;

    /// <summary>Says that a moment has come.</summary>
    /// <inheritdoc cref="PopupTriggerEvent"/>
    public void TrySendTrigger(string key, DialogBase? place = null)
    {
        var moment = new PopupTriggerEvent(key, place);
        if (IsStartOver)
            GameEventBus.Instance.Dispatch(moment);
        else if (key != AmongGames)
            _early = moment;
    }

    /// <summary>Something has come that waits for the player among his games, where he may be.</summary>
    public void TellOfNews()
    {
        if (_isAmongGames)
            TrySendTrigger(AmongGames);
    }

    public void OnEvent(WarmLaunchedEvent eventData) =>
        GameEventBus.Instance.Dispatch(new PopupTriggerEvent("OnWarmLaunch"));

    public void OnEvent(HandledPopupTriggerEvent eventData)
    {
        if (eventData.TriggerKey != ColdLaunch)
            return;
        EndStart();
        // What has happened elsewhere isn't left for his next visit because the game has nothing to open with.
        if (HasComeBack && !eventData.HasShown)
            TellOfNews();
    }

    public void OnEvent(DidNavigateEvent eventData)
    {
        _early = null;
        var hadLeft = HasLeft;
        // Whoever has begun there comes back to the start.
        _isAmongGames = eventData.ToRoute.RouteName is NavigationRoute.Games or NavigationRoute.ColdLaunch;
        // A link still leads to where the game opens.
        _hasOpenedAmongGames |= _isAmongGames && !_links.HasLaunchLink;
        HasComeBack |= hadLeft && _isAmongGames;
        if (_isAmongGames)
            TrySendTrigger(_isOpeningDue ? ColdLaunch : AmongGames);
    }

    protected override void InitializeInternal()
    {
        Events.Add<HandledPopupTriggerEvent>(this);
        Events.Add<DidNavigateEvent>(this);
        IsStartOver = _isAmongGames = _hasOpenedAmongGames = _isOpeningDue = HasComeBack = false;
        _early = null;
        Launch(++_login).DoNotAwait(Log<PopupEventsTriggersManager>.Instance);
    }

    protected override void DeInitializeInternal() => _login++;

    private async Task Launch(int login)
    {
        await _users.WhenCurrentUserProfile;
        if (login != _login)
            return;
        Events.Add<WarmLaunchedEvent>(this);
        await _links.WhenLaunchDeeplinkHandled;
        _hasOpenedAmongGames |= _isAmongGames;
        // Only with the games it is known whether the player is new. They may not come at all.
        await Task.WhenAny(
            _games.HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync(),
            TaskUtil.Delay(GamesPatience, default)
        );
        if (login != _login)
            return;
        if (HasLeft)
            EndStart();
        else
            GameEventBus.Instance.Dispatch(new PopupTriggerEvent(ColdLaunch));
    }

    private void EndStart()
    {
        (IsStartOver, _isOpeningDue) = (true, HasLeft);
        if (_early is { } moment)
            GameEventBus.Instance.Dispatch(moment);
    }
}
