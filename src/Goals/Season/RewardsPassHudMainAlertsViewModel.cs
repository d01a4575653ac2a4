namespace Lexaloo.Goals;

/// <summary>The season's place above the games. Rows say which card stands there for what matters most now.</summary>
public sealed class RewardsPassHudMainAlertsViewModel
    : ViewModelBase,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<GoalsClaimedEvent>,
        IEventSubscriber<ThemeUpdatedEvent>
{
    private RewardsPassHudViewModel? _card;
    private RewardsPassHudAlertState? _counted;

    public RewardsPassHudAlert? Alert { get; private set; }

    /// <summary>Of the card for it.</summary>
    public string? CardTemplate { get; private set; }

    public void OnSpawnPrefabAlert(SceneObject spawned)
    {
        _card?.Object.Destroy();
        _card = spawned.Get<RewardsPassHudViewModel>();
        ShowAlert();
    }

    public void OnEvent(ChallengesUpdatedEvent eventData) => Update();

    public void OnEvent(InventoryUpdatedEvent eventData) => Update();

    public void OnEvent(GoalsClaimedEvent eventData) => Update();

    public void OnEvent(ThemeUpdatedEvent eventData)
    {
        if (Alert?.State == RewardsPassHudAlertState.DownloadingContent)
            Update();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(this);
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<GoalsClaimedEvent>(this);
        Events.Add<ThemeUpdatedEvent>(this);
        Events.Add(Update, ModelRoot.ChallengesManager.ArePersonalChallengesKnown);
        Update();
    }

    /// <summary>A streak may have come near its end meanwhile.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (IsInitialized)
            Update();
    }

    private void Update()
    {
        Alert = RewardsPassHudAlert.Find(
            ModelRoot.RewardsPassManager,
            ModelRoot.FirstSeasonUIManager,
            ModelRoot.PersonalGoalsListUIManager,
            ModelRoot.PersonalDailyGoalsStreakUIManager
        );
        var template = ModelRoot
            .Plenk.Get<IProtoDatabase>()
            .GetDataByType<ProtoRewardsPassAlertsConfig>()
            .Values.FirstOrDefault(row => row.RewardsPassAlertState == Alert.State)
            ?.PrefabPath;
        if (template == CardTemplate)
        {
            ShowAlert();
            return;
        }
        CardTemplate = template;
        NotifyPropertyChanged(nameof(Alert));
        NotifyPropertyChanged(nameof(CardTemplate));
    }

    /// <summary>Each says something else, and counts as a view of its own.</summary>
    private void ShowAlert()
    {
        _card?.Show(Alert!);
        if (_counted == Alert!.State || !ModelRoot.NavigationManager.IsOnHomeScreen)
            return;
        _counted = Alert.State;
        RewardsPassTaxonomy.TrackHudCellView(Alert.Name);
    }
}
