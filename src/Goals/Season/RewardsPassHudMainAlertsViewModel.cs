namespace Lexaloo.Goals;

/// <summary>The season's place above the games. Rows say which card stands there for what matters most now.</summary>
public sealed class RewardsPassHudMainAlertsViewModel
    : ViewModelBase,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<GoalsClaimedEvent>,
        IEventSubscriber<ThemeUpdatedEvent>
{
    /// <summary>Until keys have flown to the season, and it is known what they have opened there.</summary>
    private const float SecondsOfKeys = 1.5f;

    private RewardsPassHudViewModel? _card;
    private Routine? _flight;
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

    /// <summary>A goal less, and what its keys have opened, are one change.</summary>
    public void OnEvent(GoalsClaimedEvent eventData)
    {
        // Out of sight it changes as the player comes back.
        if (!Object.IsActive)
            return;
        StopRoutine(_flight);
        _flight = StartRoutine(UpdateAfterFlight());
    }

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
        // They say what waits for him.
        Events.Add<PackagesUpdatedEvent>(Update);
        Events.Add<GoalsClaimedEvent>(this);
        Events.Add<ThemeUpdatedEvent>(this);
        Events.Add(
            Update,
            ModelRoot.ChallengesManager.ArePersonalChallengesKnown,
            ModelRoot.EconomyManager.HasFetchedInventorySinceColdLaunch
        );
        Update();
    }

    /// <summary>A streak may have come near its end meanwhile.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        // It has ended with what the player left.
        _flight = null;
        if (IsInitialized)
            Update();
    }

    private IEnumerator<object?> UpdateAfterFlight()
    {
        yield return Wait.Seconds(SecondsOfKeys);
        _flight = null;
        Update();
    }

    private void Update()
    {
        if (_flight is not null || ModelRoot.PersonalGoalsListManager.IsClaiming)
            return;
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
