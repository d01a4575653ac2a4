namespace Lexaloo.People;

/// <summary>The badges of a player. In his own case are also those that he can still win.</summary>
public sealed class BadgeCaseScreenViewModel
    : DialogViewModelBase,
        IEventSubscriber<OnBadgesFetchedEvent>,
        IEventSubscriber<ChallengesUpdatedEvent>
{
    private UserModel? _owner;

    public LocKey Title => LocMain.Key(IsOwn ? "badges_yours" : "badges_title");

    public bool IsOwn => _owner is { IsCurrentUser: true };

    /// <summary>Invalid for all.</summary>
    public BadgeType BadgeType { get; private set; }

    public IReadOnlyList<BadgeType> Filters =>
        Badges.Select(static badge => badge.Type).Distinct().Order().ToArray() is { Length: > 1 } types
            ? [BadgeType.Invalid, .. types]
            : [];

    public bool HasFilters => Filters.Count > 0;

    public IEnumerable<BadgeCell> BadgesToShow =>
        BadgeType != BadgeType.Invalid ? Badges.Where(badge => badge.Type == BadgeType)
        : IsOwn ? Badges.Concat(Manager.GetBadgesToEarn())
        : Badges;

    public bool IsEmpty => !BadgesToShow.Any();

    public bool ShowCarousel => IsOwn && Next is not null;

    public string NextName => Next is { Badge: { } badge } ? LocMain.Text($"{BadgeCell.Prefix}{badge.BadgeId}") : "";

    public string NextHow =>
        Next is { Badge: { } badge } ? LocMain.Text($"{BadgeCell.Prefix}{badge.BadgeId}_description") : "";

    public AssetRef<object>? NextImage => AssetRef.Of(Next?.Badge?.ImageName);

    public int TotalGoals => Next is { } next ? BadgeCaseScreenUIManager.GetSteps(next).All : 0;

    public int CompletedGoals => Next is { } next ? BadgeCaseScreenUIManager.GetSteps(next).Done : 0;

    public float Part => TotalGoals == 0 ? 0 : (float)CompletedGoals / TotalGoals;

    private IReadOnlyList<BadgeCell> Badges => Manager.GetBadges(_owner);

    private static BadgeCaseScreenUIManager Manager => ModelRoot.BadgeCaseScreenUIManager;

    private static ChallengeModel? Next => Manager.NextChallenge;

    public void SelectFilter(BadgeType type)
    {
        BadgeType = type;
        BadgeTaxonomy.TrackFilterOptionSelected(type);
        foreach (var filter in Object.Below<BadgeFilterViewModel>())
            filter.UpdateSelection();
        NotifyPropertyChanged(nameof(BadgesToShow));
    }

    public void OnFAQButtonClicked() => ModelRoot.DialogManager.SpawnStandardDialog("BadgesInfo");

    public void OnEvent(OnBadgesFetchedEvent eventData) => NotifyEverything();

    public void OnEvent(ChallengesUpdatedEvent eventData) => NotifyEverything();

    public override void WillClose()
    {
        if (IsOwn)
            Manager.MarkBadgeScreenDialogShown();
        base.WillClose();
    }

    /// <param name="data">Whose badges they are; without anybody, the player's own.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _owner = data.OfType<UserModel>().FirstOrDefault() ?? ModelRoot.UserManager.CurrentUser;
        base.InitializeInternal(parent, data);
        Events.Add<OnBadgesFetchedEvent>(this);
        Events.Add<ChallengesUpdatedEvent>(this);
        NotifyEverything();
        if (_owner is null)
            return;
        if (IsOwn)
            BadgeTaxonomy.TrackBadgeCaseCount(Badges.Count);
        else
            BadgeTaxonomy.TrackViewBadgeCase(_owner.HqxId);
        // What is known already shows at once.
        Manager.FetchBadgesForUser(_owner).DoNotAwait(Log<BadgeCaseScreenViewModel>.Instance);
    }
}
