namespace Lexaloo.Home;

/// <summary>Leads the player to a practice partner, and lets one come to the player who looks at the games.</summary>
public sealed class PracticePartnersUIManager : InjectableBase, IDeepLinkHandler, IEventSubscriber<DidNavigateEvent>
{
    private readonly OpenPracticePartnersManager _openPartners;
    private readonly BasePracticePartnersManager[] _allPartners;
    private readonly DialogManager _dialogs;
    private EventHandle<DidNavigateEvent>? _navigated;

    public PracticePartnersUIManager(
        PracticePartnersManager partners,
        OpenPracticePartnersManager openPartners,
        DialogManager dialogs,
        DeepLinkManager links
    )
    {
        (_openPartners, _allPartners, _dialogs) = (openPartners, [partners, openPartners], dialogs);
        links.RegisterDeepLinkHandler(DeepLinkHandler.OpenPracticePartnersManager, this);
        GameEventBus.Instance.Subscribe(this, ref _navigated);
        Init(partners, openPartners, dialogs);
    }

    public void StartCreateOpenPracticePartnersFlow()
    {
        if (_openPartners.CanStartPracticePartnerGame)
        {
            if (_openPartners.NextBotUser is { } partner)
                _dialogs.SpawnDialogWithData<CreateGameDialogViewModel>(partner, GameCreateType.ManualBotMatched);
            else
                _dialogs.SpawnStandardErrorDialog();
            return;
        }
        var limit = _openPartners.ActiveGameLimit;
        PracticePartnersTaxonomy.TrackTooManyGamesError(limit, isOpen: true);
        _dialogs.SpawnStandardDialog(
            _dialogs.GetStandardDialogDataForProtoId("PracticePartnerMaxDialog") with
            {
                LocReplacements = new Dictionary<string, object?> { ["gamesLimit"] = limit },
            }
        );
    }

    public LinkGoal GoalOf(DeepLinkParameters parameters) => LinkGoal.ElsewhereIf(_openPartners.IsEnabled);

    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        StartCreateOpenPracticePartnersFlow();
        return Task.CompletedTask;
    }

    public void OnEvent(DidNavigateEvent eventData)
    {
        if (eventData.ToRoute.RouteName != NavigationRoute.Games)
            return;
        foreach (var partners in _allPartners)
            partners.TryLoadAutomatch().DoNotAwait(Log<PracticePartnersUIManager>.Instance);
    }

    protected override void Dispose(bool disposing)
    {
        GameEventBus.Instance.Unsubscribe(ref _navigated);
        base.Dispose(disposing);
    }
}
