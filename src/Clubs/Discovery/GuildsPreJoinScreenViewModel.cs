namespace Lexaloo.Clubs;

/// <summary>For players without a club: one joins, or founds one.</summary>
public sealed class GuildsPreJoinScreenViewModel
    : ViewModelBase,
        IEventSubscriber<GuildsScreenReachedEvent>,
        IEventSubscriber<GuildsScreenDeeplinkTabEvent>,
        IEventSubscriber<GuildsIdChangedEvent>
{
    private const string RemovedDialogId = "ClubsRemovedDialog";

    public GuildsPreJoinTab CurrentTab { get; private set; }

    public void OnDiscoverTabPress() => SelectTab(GuildsPreJoinTab.Discover);

    public void OnCreateTabPress() => SelectTab(GuildsPreJoinTab.Create);

    public void OnInfoButtonPressed()
    {
        GuildsTaxonomy.TrackNotInClubHeaderInfoButtonPressed();
        ModelRoot.GuildsUIManager.ShowIntroSlides();
    }

    public void OnEvent(GuildsScreenReachedEvent eventData)
    {
        TellRemoval();
        if (!ModelRoot.GuildsManager.IsInGuild && ModelRoot.GuildsManager.IsFeatureUnlocked())
        {
            ModelRoot.Find<PopupEventsTriggersManager>()?.TrySendTrigger(GuildsUIManager.VisitMoment);
            ModelRoot.GuildsDailyPuzzleUIManager.SetTimeToEnableIntroDialog();
        }
    }

    public void OnEvent(GuildsScreenDeeplinkTabEvent eventData)
    {
        if (eventData.SelectedTab == DeepLinkTab.Discover)
            OnDiscoverTabPress();
        else if (eventData.SelectedTab == DeepLinkTab.Create)
            OnCreateTabPress();
    }

    public void OnEvent(GuildsIdChangedEvent eventData)
    {
        OnDiscoverTabPress();
        TellRemoval();
    }

    protected override void HandleModelRootReady()
    {
        Initialize();
        Events.Add<GuildsScreenReachedEvent>(this);
        Events.Add<GuildsScreenDeeplinkTabEvent>(this);
        Events.Add<GuildsIdChangedEvent>(this);
        NotifyEverything();
        // Who had a club until now sees this for the first time.
        TellRemoval();
    }

    /// <summary>Once, as soon as he looks at clubs.</summary>
    private void TellRemoval()
    {
        if (
            ModelRoot.GuildsManager.RemovedFromGuildName.Value is not { } name
            || !ModelRoot.GuildsUIManager.IsCurrentRouteOnClubsTab()
        )
            return;
        var dialog = ModelRoot.DialogManager.SpawnStandardDialog(
            ModelRoot.DialogManager.GetStandardDialogDataForProtoId(RemovedDialogId) with
            {
                LocReplacements = new Dictionary<string, object?> { ["guildName"] = name },
            },
            this
        );
        if (dialog is not null)
        {
            GuildsTaxonomy.TrackRemovedFromGuildsDialog();
            ModelRoot.GuildsManager.ForgetRemoval();
        }
    }

    private void SelectTab(GuildsPreJoinTab tab)
    {
        CurrentTab = tab;
        NotifyPropertyChanged(nameof(CurrentTab));
    }
}
