using Lexaloo.Board;
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>
/// Shows banners above all screens, one after the other. Each stays in its place: when the screen has room for it elsewhere,
/// it goes and comes again.
/// </summary>
public sealed class InlineNotificationsRootViewModel
    : ViewModelBase,
        IEventSubscriber<ShowInlineNotificationEvent>,
        IEventSubscriber<WillNavigateEvent>,
        IEventSubscriber<DidNavigateEvent>,
        IEventSubscriber<TooltipShowEndEvent>,
        IEventSubscriber<TooltipHideEndEvent>,
        IEventSubscriber<UserLoggedOutEvent>
{
    /// <summary>Below the upper edge of the screen, to the banner's middle.</summary>
    private const float UsualPlace = -45;

    /// <summary>Between the squares and the rack: no letter is hidden from who thinks, nor the way back and both scores.</summary>
    private const float BelowSquares = 27;

    /// <summary>More of them one after the other only keep the player from what he came for.</summary>
    private const int MostInARow = 2;

    /// <summary>Banners on a board lie over what the opponent has played.</summary>
    private const int MostInARowOnBoard = 1;

    /// <summary>Whoever gets a page, or wins something, looks at that first, and at what follows on it.</summary>
    private const float FirstLook = 4;

    /// <summary>Within so long comes what follows a move, such as the result, or a dialog that closes.</summary>
    private const float UntilNext = 0.3f;

    /// <summary>Whoever has read what a banner is about may still want to tap on it.</summary>
    private const float SecondsAfterHint = 3;

    private readonly List<StandardInlineNotificationConfig> _waiting = [];

    /// <summary>What the player has won, beyond those in a row. He hears of it after his next move, or on the next screen.</summary>
    private readonly List<StandardInlineNotificationConfig> _later = [];

    private DialogStack? _dialogs;
    private int _inARow;
    private StandardInlineNotificationViewModel? _shown;
    private StandardInlineNotificationConfig? _givenWay;
    private AdsManager? _ads;
    private bool _areInlinesBlockedByAd;
    private DialogBase? _page;
    private bool _wasShowFirst;
    private Tween? _look;
    private (float Height, float Aside) _place = (UsualPlace, 0);
    private bool _isLeavingBoard;

    /// <summary>Is there only while a banner is.</summary>
    [Set, RequireField]
    public SceneObject? Screen { get; set; }

    /// <summary>The first that can shows a record.</summary>
    [Set, RequireField]
    public List<StandardInlineNotificationViewModel> Banners { get; set; } = [];

    /// <summary>The game is still loading, and its first screen comes.</summary>
    public bool WaitsForScreen { get; set; }

    public float Height => _place.Height;

    /// <summary>Right of the screen's middle: over what stands beside a board.</summary>
    public float Aside => _place.Aside;

    /// <summary>Where nothing lies over it. A result says above its panel what it has brought.</summary>
    private GameboardViewModel? Gameboard =>
        !_isLeavingBoard
        && ModelRoot.NavigationManager.IsOnGameboardRoute
        && !ModelRoot.DialogManager.IsShowingOverlayDialog.Value
            ? GameboardViewModel.LastActiveGameboard
            : null;

    private bool MustWait =>
        _areInlinesBlockedByAd
        || IsBelowAd
        || IsHintInTheWay
        || IsShowFirst
        || IsLoading
        || _look is { IsActive: true } && !_waiting.Exists(static one => one.Rank == BannerRank.Answer);

    private bool IsShownOver => _shown?.Told is { } told && IsOver(told);

    /// <summary>An ad lies above all else, banners too.</summary>
    private bool IsBelowAd => _ads?.IsAdOpen.Value == true;

    private bool IsShowFirst => _dialogs?.GetDialog<IShow>() is not null;

    private bool IsLoading => WaitsForScreen && ModelRoot.NavigationManager.CurrentRoot.Value == NavigationRoot.None;

    /// <summary>Only beside a board does a banner cover neither a hint nor what that is about.</summary>
    private bool IsHintInTheWay =>
        ModelRoot.Find<ActiveTooltipManager>() is { HasRoom: false }
        && !(Gameboard is { } board && HasRoomBeside(board));

    public void OnEvent(ShowInlineNotificationEvent eventData)
    {
        _waiting.Add(eventData.Config);
        if (eventData.Config.Rank == BannerRank.Won && _shown is null)
            LookFirst(FirstLook);
        ShowWaiting();
    }

    /// <summary>
    /// What stands on the board goes as that leaves. Whoever leaves it in the middle of a move doesn't wait for its end.
    /// </summary>
    public void OnEvent(WillNavigateEvent eventData)
    {
        if (!eventData.IsChangingFromRoot(NavigationRoot.Gameboard))
            return;
        _isLeavingBoard = true;
        LookFirst(FirstLook);
        TakePlace();
        Block(false);
    }

    /// <summary>A banner goes along, unless the player now sees what it tells.</summary>
    public void OnEvent(DidNavigateEvent eventData)
    {
        _isLeavingBoard = false;
        if (IsShownOver)
            _shown!.Close();
        TakePlace();
        if (!ModelRoot.NavigationManager.IsOnGameboardRoute)
            BeginRow();
        ShowWaiting();
    }

    public void OnEvent(TooltipShowEndEvent eventData)
    {
        // What the banner shows is explained on it.
        if (BannerBelow(eventData.Tooltip) is { } banner)
            banner.ScheduleToDismiss(0);
        else if (IsHintInTheWay)
            GiveWay();
    }

    public void OnEvent(TooltipHideEndEvent eventData)
    {
        BannerBelow(eventData.Tooltip)?.ScheduleToDismiss(SecondsAfterHint);
        ShowWaiting();
    }

    /// <summary>What waited for one player is nothing for the next.</summary>
    public void OnEvent(UserLoggedOutEvent eventData)
    {
        BeginRow();
        if (_waiting.Count > 0)
            Log<InlineNotificationsRootViewModel>.Info("{0} banners go with the player who logs out", _waiting.Count);
        _waiting.Clear();
        _givenWay = null;
        _shown?.Close();
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<ShowInlineNotificationEvent>(this);
        Events.Add<HideInlineNotificationEvent>(ShowNext);
        Events.Add<GameboardUIStateChangedEvent>(eventData =>
            Block(eventData.NextState is GameboardUIState.AnimatingMove or GameboardUIState.ShowingAd)
        );
        Events.Add<WillNavigateEvent>(this);
        Events.Add<DidNavigateEvent>(this);
        Events.Add<TooltipShowEndEvent>(this);
        Events.Add<TooltipHideEndEvent>(this);
        Events.Add<UserLoggedOutEvent>(this);
        Events.Add(TakePlace, ModelRoot.DialogManager.IsShowingOverlayDialog);
        _dialogs = ModelRoot.DialogManager.DialogStack;
        Events.Add(MakeWay, _dialogs.TopDialog);
        _ads = ModelRoot.Find<AdsManager>();
        if (_ads is not null)
            Events.Add(MakeWay, _ads.IsAdOpen);
        // Features may have banners of their own, which come before the usual ones.
        Banners = [.. Screen!.Below<StandardInlineNotificationViewModel>(inactive: true).Except(Banners), .. Banners];
        foreach (var banner in Banners)
            banner.Initialize();
    }

    private static StandardInlineNotificationViewModel? BannerBelow(TooltipViewModel hint) =>
        hint.Object.Above<StandardInlineNotificationViewModel>();

    private bool HasRoomBeside(GameboardViewModel board) =>
        Banners[0].Object.Above<Canvas>()!.Box!.Area.Width - board.Box!.Area.Width >= SidePane.Width;

    private void TakePlace()
    {
        var place = FindPlace();
        if (place == _place)
            return;
        if (_shown is not null)
        {
            GiveWay();
            return;
        }
        _place = place;
        NotifyPropertyChanged(nameof(Height));
        NotifyPropertyChanged(nameof(Aside));
    }

    private (float Height, float Aside) FindPlace() =>
        Gameboard is not { } board ? (UsualPlace, 0)
        : HasRoomBeside(board) ? (UsualPlace, board.Box!.Area.Width / 2)
        : board.Board?.Box is { } squares ? (squares.AnchoredPosition.Y - squares.Area.Height - BelowSquares, 0)
        : (UsualPlace, 0);

    private void MakeWay()
    {
        var page = _dialogs!.TopDialog.Value;
        var isNew = page is { IsEmbedded: false, ViewModel: not LoadingPageViewModel } && page != _page;
        if (isNew || _wasShowFirst && !IsShowFirst)
            LookFirst(FirstLook);
        else if (page != _page)
            AwaitNext();
        (_page, _wasShowFirst) = (page, IsShowFirst);
        // What the player sees while it waits needs no banner later.
        _waiting.RemoveAll(IsOver);
        if (IsShownOver)
            _shown!.Leave();
        if (IsShowFirst || IsBelowAd)
            GiveWay();
        else
            ShowWaiting();
    }

    private void LookFirst(float seconds)
    {
        _look?.Kill();
        _look = Tweens
            .Call(seconds, () =>
            {
                _look = null;
                ShowWaiting();
            })
            .On(this);
    }

    private void AwaitNext()
    {
        if (_look is not { IsActive: true })
            LookFirst(UntilNext);
    }

    /// <summary>The banner comes back later, and doesn't count as a further one.</summary>
    private void GiveWay()
    {
        if (_shown?.Told is not { } told)
            return;
        _givenWay = told;
        _shown.Leave();
    }

    private void Block(bool isBlocked)
    {
        if (_areInlinesBlockedByAd && !isBlocked)
            AwaitNext();
        _areInlinesBlockedByAd = isBlocked;
        if (isBlocked)
            BeginRow();
        ShowWaiting();
    }

    /// <summary>A move, or another screen, lets more of them come.</summary>
    private void BeginRow()
    {
        _inARow = 0;
        _waiting.AddRange(_later);
        _later.Clear();
    }

    private void ShowWaiting()
    {
        if (_shown is null && _waiting.Count > 0 && !MustWait)
            ShowNext();
    }

    private void ShowNext()
    {
        // A hint on the banner goes with it, and whoever hears of that must not find its place free yet.
        foreach (var banner in Banners)
            banner.Object.Active = false;
        if (_givenWay is { } told && _shown is { IsAnswered: false })
        {
            _waiting.Insert(0, told);
            _inARow--;
        }
        _shown = null;
        _givenWay = null;
        TakePlace();
        var next = MustWait ? null : TakeNext();
        _inARow = next is null ? 0 : _inARow + 1;
        if (next is not null)
            _shown = Banners.Find(banner => banner.CanShow(next));
        ModelRoot.Find<IAdsManager>()?.IsInlineNotificationShowing = _shown is not null;
        Screen!.Active = _shown is not null;
        _shown?.Object.Active = true;
        _shown?.Object.Get<InlineNotificationDialogTweenController>()!.Fades = _place.Height != UsualPlace;
        _shown?.ShowNotification(next!);
    }

    private StandardInlineNotificationConfig? TakeNext()
    {
        if (_inARow >= (Gameboard is null ? MostInARow : MostInARowOnBoard))
        {
            _later.AddRange(_waiting.Where(static one => one.Rank == BannerRank.Won));
            _waiting.RemoveAll(static one => one.Rank > BannerRank.Now);
        }
        while (_waiting.MinBy(static one => one.Rank) is { } next)
        {
            _waiting.Remove(next);
            if (IsWanted(next))
                return next;
        }
        return null;
    }

    /// <summary>It isn't so any more, or the player sees it where he is.</summary>
    private static bool IsOver(StandardInlineNotificationConfig config) =>
        config.IsStillTrue?.Invoke() == false
        || config.SeenAt is { } route && ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName == route;

    private static bool IsWanted(StandardInlineNotificationConfig config)
    {
        if (IsOver(config))
            return false;
        var isWanted = config.FeatureKey is not null || ModelRoot.InlineNotificationUIManager.IsEnabled;
        if (!isWanted)
            Log<InlineNotificationsRootViewModel>.Info("The player wants no banners, so one isn't shown");
        return isWanted;
    }
}
