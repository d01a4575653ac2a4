/*
 * Runs a drawer that lists the day's sections, follows clicks, drags and events, and claims the
 * boxes earned by daily goals. Clicks, drag ends and OpenDrawer lead to Open or Collapse, and both
 * go through Slide, which sets IsCollapsed, raises the notices and starts the animation. The
 * resting position read at initialization is the base for each move. Inventory and navigation
 * events can also start ClaimBoxes, where _isClaiming lets just one run go at a time.
 */
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>A drawer above the games with what the day brings. Only the first edition has it.</summary>
public sealed class RewardDrawerContentListViewModel
    : ViewModelBase,
        IBeginDrag,
        IDrag,
        IEndDrag,
        IEventSubscriber<OpenDrawer>,
        IEventSubscriber<WillNavigateEvent>,
        IEventSubscriber<InventoryUpdatedEvent>
{
    private const float AnimationSeconds = 0.3f;

    /// <summary>
    /// Local Y at rest, read before anything moves the panel. With 0 here and a Height of 400, the
    /// open panel stands at -400.
    /// </summary>
    private float _closedPosition;
    private float _grabbedAt;
    private readonly Observable<bool> _isClaiming = new(false);

    /// <summary>Slides out below the bar.</summary>
    [Set, RequireField]
    public Placement DropDownPanel { get; set; } = null!;

    public static bool IsThere => ModelRoot.Plenk.Get<AppInfo>().Sku == LexaSKU.Lexa1;

    public bool IsCollapsed { get; private set; } = true;

    /// <summary>What can be taken now stands first, and what is done last.</summary>
    public IReadOnlyList<object> RewardDrawerSections
    {
        get
        {
            var month = ModelRoot.DailyLoginBonusManagerV1;
            var goals = ModelRoot.ChallengesManager.CurrentDailyGoalChallenge;
            var hasMonth = month.StoreSections.Any();
            var sections = new List<object>();
            if (hasMonth && month.CanCollect)
                sections.Add(RewardDrawerSectionType.DailyLoginBonus);
            if (goals is { IsCompleted.Value: false })
                sections.Add(RewardDrawerSectionType.DailyGoals);
            // The card is told its place in the list: 2 when a bonus to collect and open goals
            // come before it, 0 when neither does.
            if (ModelRoot.DailyChallengeManager.ShouldShowOnDrawer)
                sections.Add(new GameModeCardData(GameModeCardType.DailyWordPlay, sections.Count));
            if (goals is { IsCompleted.Value: true })
                sections.Add(RewardDrawerSectionType.DailyGoals);
            if (hasMonth && !month.CanCollect)
                sections.Add(RewardDrawerSectionType.DailyLoginBonus);
            return sections;
        }
    }

    /// <summary>
    /// And binds tighter than or, so an unclaimed box alone is enough for the badge. No claim type
    /// is given here, while ClaimBoxes takes only those of DailyGoal.
    /// </summary>
    public bool ShouldShowBadge =>
        ModelRoot.DailyLoginBonusManagerV1 is { CanCollect: true } month && month.StoreSections.Any()
        || ModelRoot.MysteryBoxManager.GetUnclaimedMysteryBoxes().Any();

    private float Height => DropDownPanel.Object.Box!.Area.Height;

    private static IEnumerable<MysteryBoxModel> Boxes =>
        ModelRoot.MysteryBoxManager.GetUnclaimedMysteryBoxes(ClaimType.DailyGoal);

    public void OnRewardsDrawerClicked()
    {
        RewardDrawerTaxonomy.TrackRewardDrawerClick();
        if (IsCollapsed)
            Open();
        else
            Collapse();
    }

    public void OnBeginDrag(PointerEvent e) => _grabbedAt = DropDownPanel.LocalPosition.Y;

    public void OnDrag(PointerEvent e)
    {
        // This is the whole path since the press, in canvas units, so it is added to the position
        // at the grab and not to the current one. At scale 2, a pointer change of -300 gives -150.
        var way = (e.Position.Y - e.PressPosition.Y) / Object.Above<Canvas>()!.Root.Scale;
        MoveTo(Math.Clamp(_grabbedAt + way, _closedPosition - Height, _closedPosition));
    }

    public void OnEndDrag(PointerEvent e)
    {
        // With a Height of 400, a panel 250 out opens and one exactly 200 out closes. Slide then
        // carries it on from where it was let go.
        if (_closedPosition - DropDownPanel.LocalPosition.Y > Height / 2)
            Open();
        else
            Collapse();
    }

    public void OnEvent(OpenDrawer eventData)
    {
        if (IsCollapsed)
            Open(eventData.IsAuto);
    }

    public void OnEvent(WillNavigateEvent eventData)
    {
        if (!IsCollapsed)
            Collapse();
        if (eventData.ToNavRoute.RouteName == NavigationRoute.Games)
            ClaimBoxes().DoNotAwait(Log<RewardDrawerContentListViewModel>.Instance);
    }

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        Refresh();
        // Nothing is claimed on the board, so no rewards come up during a game. The boxes wait for
        // a later inventory event or for the way to Games.
        if (!ModelRoot.NavigationManager.IsOnGameboardRoute)
            ClaimBoxes().DoNotAwait(Log<RewardDrawerContentListViewModel>.Instance);
    }

    protected override void HandleModelRootReady()
    {
        if (IsThere)
            Initialize();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _closedPosition = DropDownPanel.LocalPosition.Y;
        Events.Add<OpenDrawer>(this);
        Events.Add<WillNavigateEvent>(this);
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<ChallengesUpdatedEvent>(Refresh);
        Events.Add<DailyLoginBonusUpdateEventV1>(Refresh);
        Refresh();
    }

    private void Open(bool isAuto = false)
    {
        if (isAuto)
            RewardDrawerTaxonomy.TrackRewardDrawerAutoOpened();
        else
            RewardDrawerTaxonomy.TrackRewardDrawerOpened();
        // A missing user or an unset flag counts as not seen. The save is not awaited, so the
        // panel slides at once.
        if (ModelRoot.UserManager.CurrentUser?.UserData.DailyGoalsMilestone1Seen != true)
            ModelRoot
                .UserManager.SetAndPersistUserData(UserDataField.DailyGoalsMilestone1Seen, true)
                .DoNotAwait(Log<RewardDrawerContentListViewModel>.Instance);
        Slide(isCollapsed: false);
    }

    private void Collapse()
    {
        RewardDrawerTaxonomy.TrackRewardDrawerClosed();
        Slide(isCollapsed: true);
    }

    private void Slide(bool isCollapsed)
    {
        // Set before the animation, so a click while the panel still moves already turns it round.
        IsCollapsed = isCollapsed;
        Refresh();
        DropDownPanel
            .LocalMoveTo(Axis.Y, isCollapsed ? _closedPosition : _closedPosition - Height, AnimationSeconds)
            .Ease(Ease.OutQuad);
    }

    private void MoveTo(float height) => DropDownPanel.LocalPosition = DropDownPanel.LocalPosition with { Y = height };

    /// <summary>One box after the other, each before the player's eyes.</summary>
    private async Task ClaimBoxes()
    {
        if (_isClaiming.Value)
            return;
        using var claim = _isClaiming.Begin();
        var player = ModelRoot.UserManager.CurrentUser;
        // ToList takes a snapshot, since a claim can change what Boxes returns. TakeWhile checks
        // before each box that the player is still the same, and ends the run otherwise.
        foreach (var box in Boxes.ToList().TakeWhile(_ => player == ModelRoot?.UserManager.CurrentUser))
        {
            await ModelRoot.RewardsUIManager.ClaimMysteryBoxAndSurfaceRewards(box);
            // Counted only once the box is gone from the unclaimed ones; a box that is still there
            // was not taken.
            if (Boxes.All(left => left.Id != box.Id))
                RewardDrawerTaxonomy.TrackUnclaimedMysteryBoxClick(box.Claimable.Data.PackageIdentifier);
        }
    }

    private void Refresh()
    {
        NotifyPropertyChanged(nameof(RewardDrawerSections));
        NotifyPropertyChanged(nameof(IsCollapsed));
        NotifyPropertyChanged(nameof(ShouldShowBadge));
    }
}
