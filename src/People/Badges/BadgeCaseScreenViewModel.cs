/*
 * Shows the badge case of one user, with filters by type and, for the player himself, a carousel
 * of challenges. InitializeInternal settles the owner and the filter, shows what is known, and
 * starts a fetch; OnBadgesFetchedEvent and ChallengesUpdatedEvent later have everything read
 * again. The lists aren't stored but asked of BadgeCaseScreenUIManager at each reading. Closing
 * his own case marks the player's badges as seen.
 */
namespace Lexaloo.People;

/// <summary>The badges of a player. In his own case are also those that he can still win.</summary>
public sealed class BadgeCaseScreenViewModel : DialogViewModelBase
{
    private UserModel? _owner;

    public LocKey Title => LocMain.Key(IsOwn ? "badges_yours" : "badges_title");

    public bool IsOwn => _owner is { IsCurrentUser: true };

    /// <summary>Invalid for all.</summary>
    public BadgeType BadgeType { get; private set; }

    /// <summary>
    /// With badges of two types there are three filters, Invalid first as the one for all. With a
    /// single type there is nothing to choose, and the list is empty.
    /// </summary>
    public IReadOnlyList<BadgeType> Filters =>
        Badges.Select(static badge => badge.Type).Distinct().Order().ToArray() is { Length: > 1 } types
            ? [BadgeType.Invalid, .. types]
            : [];

    public bool HasFilters => Filters.Count > 0;

    /// <summary>
    /// Badges still to be won have the type Invalid, so they follow the won ones only while no
    /// filter is chosen.
    /// </summary>
    public IEnumerable<BadgeCell> BadgesToShow =>
        BadgeType != BadgeType.Invalid ? Badges.Where(badge => badge.Type == BadgeType)
        : IsOwn ? Badges.Concat(Manager.GetBadgesToEarn())
        : Badges;

    public bool IsEmpty => !BadgesToShow.Any();

    public IReadOnlyList<ChallengeModel> CarouselSections => IsOwn ? Manager.ChallengeCarouselItems : [];

    public bool ShowCarousel => CarouselSections.Count > 0;

    public bool HasPages => CarouselSections.Count > 1;

    private IReadOnlyList<BadgeCell> Badges => Manager.GetBadges(_owner);

    private static BadgeCaseScreenUIManager Manager => ModelRoot.BadgeCaseScreenUIManager;

    public void SelectFilter(BadgeType type)
    {
        BadgeType = type;
        // Kept in the visit, from which InitializeInternal takes the filter when the screen is
        // built again.
        Visit?.Part = type;
        BadgeTaxonomy.TrackFilterOptionSelected(type);
        // The filters work out IsSelected from this view model's BadgeType, so they are told after
        // it has changed; both the old and the new choice must redraw.
        foreach (var filter in Object.Below<BadgeFilterViewModel>())
            filter.UpdateSelection();
        NotifyPropertyChanged(nameof(BadgesToShow));
    }

    public void OnFAQButtonClicked()
    {
        BadgeTaxonomy.TrackFAQClicked();
        ModelRoot.DialogManager.SpawnStandardDialog("BadgesInfo");
    }

    public override void WillClose()
    {
        // Done at closing, so that badges count as unseen while the case is open. Another player's
        // case leaves the time alone.
        if (IsOwn)
            Manager.MarkBadgeScreenDialogShown();
        base.WillClose();
    }

    /// <param name="data">Whose badges they are; without anybody, the player's own.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _owner = data.OfType<UserModel>().FirstOrDefault() ?? ModelRoot.UserManager.CurrentUser;
        BadgeType = Visit?.Part as BadgeType? ?? BadgeType.Invalid;
        base.InitializeInternal(parent, data);
        Events.Add<OnBadgesFetchedEvent>(NotifyEverything);
        Events.Add<ChallengesUpdatedEvent>(NotifyEverything);
        NotifyEverything();
        if (_owner is null)
            return;
        // Counts the badges known before the fetch below has answered.
        if (IsOwn)
            BadgeTaxonomy.TrackBadgeCaseCount(Badges.Count);
        else
            BadgeTaxonomy.TrackViewBadgeCase(_owner.HqxId);
        // What is known already shows at once.
        Manager.FetchBadgesForUser(_owner).DoNotAwait(Log<BadgeCaseScreenViewModel>.Instance);
    }
}
