using Lexaloo.Board;
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>
/// Shows banners above all screens, one after the other. Each stays in its place: when the screen has room for it elsewhere,
/// it goes and comes again.
/// </summary>
public sealed partial class InlineNotificationsRootViewModel
    : ViewModelBase,
        IEventSubscriber<ShowInlineNotificationEvent>,
        IEventSubscriber<WillNavigateEvent>,
        IEventSubscriber<DidNavigateEvent>,
        IEventSubscriber<TooltipShowEndEvent>,
        IEventSubscriber<TooltipHideEndEvent>,
        IEventSubscriber<UserLoggedOutEvent>
{
    /// <summary>Whoever gets a page, or wins something, looks at that first, and at what follows on it.</summary>
    private const float FirstLook = 4;

    /// <summary>Within so long comes what follows a move, such as the result, or a dialog that closes.</summary>
    private const float UntilNext = 0.3f;

    /// <summary>A tap that comes so soon after a banner has gone was for its button, and not for what lies below.</summary>
    private const float SecondsOfLateTap = 0.2f;

    /// <summary>Whoever has read what a banner is about may still want to tap on it.</summary>
    private const float SecondsAfterHint = 3;

    private readonly WaitingBanners _waiting = new();
    private readonly BannerReader _reader = new();
    private DialogStack? _dialogs;
    private StandardInlineNotificationViewModel? _shown;
    private StandardInlineNotificationConfig? _last;
    private StandardInlineNotificationConfig? _givenWay;
    private StandardInlineNotificationConfig? _gone;

    /// <summary>What he has won, and has given way already.</summary>
    private StandardInlineNotificationConfig? _repeated;
    private AdsManager? _ads;
    private bool _hasBeenRead;
    private bool _isBoardBusy;
    private DialogBase? _page;
    private bool _wasShowFirst;
    private Tween? _look;
    private Tween? _lateTap;

    /// <summary>Is there only while a banner is.</summary>
    [Set, RequireField]
    public SceneObject? Screen { get; set; }

    /// <summary>Takes the taps in the place of a banner that leaves, or has just gone.</summary>
    [Set, RequireField]
    public SceneObject? LateTaps { get; set; }

    /// <summary>The first that can shows a record.</summary>
    [Set, RequireField]
    public List<StandardInlineNotificationViewModel> Banners { get; set; } = [];

    /// <summary>Home gets ready behind what stands there until then.</summary>
    public bool WaitsForHome
    {
        get;
        set
        {
            field = value;
            if (!value)
                LookFirst(FirstLook);
        }
    }

    private bool MustWait =>
        _isBoardBusy
        || IsBelowAd
        || IsHintInTheWay
        || IsShowFirst
        || IsLoading
        || _look is { IsActive: true } && !_waiting.HasAnswer;

    private bool IsShownOver => _shown?.Told is { } told && IsOver(told);

    /// <summary>An ad lies above all else, banners too.</summary>
    private bool IsBelowAd => _ads?.IsAdOpen.Value == true;

    private bool IsShowFirst => _dialogs?.GetDialog<IShow>() is not null;

    private bool IsLoading => WaitsForHome && ModelRoot.NavigationManager.CurrentRoot.Value != NavigationRoot.Login;

    /// <summary>Only beside a board does a banner cover neither a hint nor what that is about.</summary>
    private bool IsHintInTheWay =>
        ModelRoot.Find<ActiveTooltipManager>() is { HasRoom: false }
        && !(Gameboard is { } board && HasRoomBeside(board));

    /// <summary>The player was about to press it as it went.</summary>
    public void BringBack()
    {
        if (_shown is not null)
            _givenWay = _last;
        else if (_gone is { } gone)
        {
            _waiting.TakeBack(gone);
            ShowWaiting();
        }
    }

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
        if (IsShownOver)
            _shown!.Leave();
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
            _shown!.Leave();
        TakePlace();
        if (!ModelRoot.NavigationManager.IsOnGameboardRoute)
            _waiting.BeginRow();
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
        if (BannerBelow(eventData.Tooltip) is { } banner)
        {
            banner.ScheduleToDismiss(SecondsAfterHint);
            AwaitNext();
        }
        // The tap that closed it may have been one on a button that leads on.
        else
            LookFirst(FirstLook);
    }

    /// <summary>What waited for one player is nothing for the next.</summary>
    public void OnEvent(UserLoggedOutEvent eventData)
    {
        _waiting.Clear();
        _givenWay = _repeated = _last = null;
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
        _waiting.Remove(IsOver);
        if (IsShownOver)
            _shown!.Leave();
        if (IsShowFirst || IsBelowAd || _shown?.Told is { } told && IsTooEarly(told))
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

    /// <summary>
    /// Unless it has been read, the banner comes back later, and doesn't count as a further one. What he has won comes back
    /// once: a number tells of it, too.
    /// </summary>
    private void GiveWay()
    {
        if (_shown?.Told is not { } told)
            return;
        _givenWay = _shown.IsRead || told == _repeated ? null : told;
        if (told.Rank == BannerRank.Won)
            _repeated = told;
        _shown.Leave();
    }

    private void Block(bool isBlocked)
    {
        if (_isBoardBusy && !isBlocked)
            AwaitNext();
        _isBoardBusy = isBlocked;
        if (isBlocked)
            _waiting.BeginRow();
        ShowWaiting();
    }

    private void ShowWaiting()
    {
        if (_shown is null && !_waiting.IsEmpty && !MustWait)
            ShowNext();
    }

    private void ShowNext()
    {
        // A hint on the banner goes with it, and whoever hears of that must not find its place free yet.
        foreach (var banner in Banners)
            banner.Object.Active = false;
        if (_shown is { IsAnswered: false })
        {
            if (_givenWay is { } told)
                _waiting.TakeBack(told);
            else if (_last is { } unread && !_hasBeenRead && !_reader.IsThere)
                _waiting.Miss(unread);
        }
        _gone = IsMissedByTap ? _last : null;
        _shown = null;
        _givenWay = null;
        _hasBeenRead = false;
        TakePlace();
        var next = MustWait ? null : _waiting.TakeNext(Gameboard is not null, IsWanted, IsTooEarly);
        if (next is null)
            _waiting.EndRow();
        else
            _shown = Banners.Find(banner => banner.CanShow(next));
        ModelRoot.Find<IAdsManager>()?.IsInlineNotificationShowing = _shown is not null;
        _lateTap?.Kill();
        LateTaps!.Active = _gone is not null && _shown is null;
        Screen!.Active = LateTaps.Active || _shown is not null;
        if (LateTaps.Active)
            _lateTap = Tweens.Call(SecondsOfLateTap, () => Screen.Active = LateTaps.Active = false).On(this);
        _shown?.Object.Active = true;
        _shown?.Object.Get<InlineNotificationDialogTweenController>()!.Fades = _place.Height != UsualPlace;
        _last = next;
        _shown?.ShowNotification(next!);
    }

    /// <summary>There the player reads whether his word counts, and what for.</summary>
    private bool IsOverLaidWord => Gameboard is { IsMoveStaged: true } board && !HasRoomBeside(board);

    private bool IsMissedByTap => _shown is { IsAnswered: false, MayBeMissed: true };

    /// <summary>Whoever comes back has the whole time for what stands there, and sees once more what nobody has read.</summary>
    private void LookForReader()
    {
        var hasComeBack = _reader.HasComeBack();
        var begins = hasComeBack && !_hasBeenRead && _shown is not null;
        if (begins)
            _shown!.BeginAnew();
        _hasBeenRead |= begins || _shown is { IsRead: true } && _reader.IsThere;
        if (hasComeBack && _waiting.BringMissed())
            AwaitNext();
    }

    /// <summary>It isn't so any more, or the player sees it where he is.</summary>
    private static bool IsOver(StandardInlineNotificationConfig config) =>
        config.IsStillTrue?.Invoke() == false
        || config.Until is { IsCompleted: true }
        || config.User is { } user && ModelRoot.UserManager.IsApartFrom(user.HqxId)
        || config.SeenAt is { } route && ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName == route;

    private bool IsTooEarly(StandardInlineNotificationConfig config) =>
        config.IsOfResult && ModelRoot.Managers.OfType<IResultFeature>().Any(static feature => feature.HasUnseenResult)
        || config.Rank != BannerRank.Answer && _dialogs?.GetDialog<IAboutPlayer>() is not null
        || config.Rank == BannerRank.WhileAway && _dialogs?.TopDialog.Value is { IsEmbedded: false }
        || config.Rank == BannerRank.Won && (_dialogs?.GetDialog<IAfterTurnDialog>() is not null || IsOverLaidWord);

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
