/*
 * Decides whether the invite dialog is offered, and opens it. The deep link, the carousel card and
 * the cell after a turn all rest on IsInviteFriendDialogEnabled, which needs both available links
 * and an experiment. ShowInviteFriendsScreen doesn't ask again, so whoever calls it has to have
 * decided already.
 */
using Lexaloo.Board;

namespace Lexaloo.People;

/// <summary>Says where players are offered to invite others. Without a service that makes links nobody is.</summary>
public sealed class InviteFriendsUIManager
    : InjectableBase,
        IDeepLinkHandler,
        IFeatureCarouselFeature,
        IAfterTurnFeature,
        IEventSubscriber<ExvoExperimentsFetchedEvent>
{
    private readonly DynamicLinkManager _links;
    private readonly ExvoManager _experiments;
    private readonly UserManager _users;
    private readonly DialogManager _dialogs;

    public InviteFriendsUIManager(
        DynamicLinkManager links,
        ExvoManager experiments,
        UserManager users,
        DialogManager dialogs,
        DeepLinkManager deepLinks
    )
    {
        (_links, _experiments, _users, _dialogs) = (links, experiments, users, dialogs);
        // The deep link manager is needed only for this registration, so it is neither kept nor
        // passed to Init.
        deepLinks.RegisterDeepLinkHandler(DeepLinkHandler.FriendsScreenManager, this);
        Init(links, experiments, users, dialogs);
    }

    public bool IsInviteFriendDialogEnabled =>
        _links.AreDynamicLinksAvailable && IsOn(ExvoOptimizations.InviteFriendDialog);

    public FeatureCarouselSection SectionName => FeatureCarouselSection.InviteFriend;

    /// <summary>
    /// The card needs a second experiment besides the dialog's own: with one of the two off, or
    /// without links, the count is 0.
    /// </summary>
    public int CardCount => IsInviteFriendDialogEnabled && IsOn(ExvoOptimizations.InviteCodeFeatureCarousel) ? 1 : 0;

    /// <summary>
    /// The condition and the cell's content are lambdas, so the experiment, the user and the texts
    /// are read when they are called and not when this list is made.
    /// </summary>
    public IEnumerable<AfterTurnCellKind> AfterTurnCells =>
        [
            new(
                AfterTurnCellType.Invite,
                AfterTurnSection.Action,
                () => IsInviteFriendDialogEnabled,
                _ =>
                    [
                        new(
                            AfterTurnCellType.Invite,
                            LocMain.Text("invite_card_title"),
                            LocMain.Text("invite_card_button")
                        )
                        {
                            User = _users.CurrentUser,
                            Subtitle = LocMain.Text("invite_card_body"),
                        },
                    ]
            ),
        ];

    public void ShowInviteFriendsScreen(InviteFriendsDialogEntryPoint from) =>
        _dialogs.SpawnDialogWithData<InviteFriendsDialogViewModel>(from);

    /// <summary>
    /// Here is the only check for a deep link; ExecuteDeepLink opens the dialog without another.
    /// </summary>
    public LinkGoal GoalOf(DeepLinkParameters parameters) =>
        IsInviteFriendDialogEnabled ? LinkGoal.Elsewhere : LinkGoal.NowhereBecause("InviteUnavailableDialog");

    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        ShowInviteFriendsScreen(InviteFriendsDialogEntryPoint.Deeplink);
        return Task.CompletedTask;
    }

    public void OnEvent(ExvoExperimentsFetchedEvent eventData)
    {
        // CardCount is computed and announces nothing itself, so the carousel is told to update
        // when its experiment is among those fetched. Other fetches are passed over.
        if (eventData.ExperimentNames.Contains(ExvoOptimizations.InviteCodeFeatureCarousel.Name))
            GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
    }

    protected override void InitializeDefaults() => Events.Add<ExvoExperimentsFetchedEvent>(this);

    private bool IsOn(ExvoOptimization experiment) => _experiments.IsOn(experiment);
}
