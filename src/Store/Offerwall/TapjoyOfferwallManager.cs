namespace Lexaloo.Store;

/// <summary>Connects the player to those who offer coins.</summary>
public sealed class TapjoyOfferwallManager : InjectableBase
{
    private readonly ExvoManager _experiments;
    private readonly UserManager _users;
    private readonly SettingsManager _settings;
    private readonly FeatureProgressionManager _progress;
    private bool _isConnected;

    /// <param name="offerwall">None on most machines.</param>
    public TapjoyOfferwallManager(
        IOfferwall? offerwall,
        ExvoManager experiments,
        UserManager users,
        SettingsManager settings,
        FeatureProgressionManager progress
    )
    {
        Offerwall = offerwall;
        (_experiments, _users, _settings, _progress) = (experiments, users, settings, progress);
        Init(experiments, users, settings, progress);
    }

    public IOfferwall? Offerwall { get; }

    public bool IsTapjoyEnabledAndConnected =>
        _isConnected && IsEnabled && _progress.IsFeatureUnlocked(MilestoneFeatureNames.TapjoyOfferwall);

    private bool IsEnabled => _experiments.IsOn(ExvoOptimizations.TapjoyOfferwall);

    protected override async Task DoLogin()
    {
        if (Offerwall is null)
            return;
        await Task.WhenAll(_experiments.WhenNetworkDataAvailable, _users.WhenCurrentUser);
        var player = _users.CurrentUserId;
        if (!IsEnabled)
            return;
        // Who hasn't said so hasn't agreed.
        var isConnected = await Offerwall.Connect(
            player,
            _settings.SettingCurrentlyEnabled(SettingsListItem.PersonalizationSettings)
        );
        _isConnected = isConnected && player == _users.CurrentUserId;
        GameEventBus.Instance.Dispatch(StoreUpdatedEvent.Instance);
    }

    protected override void DoLogout() => _isConnected = false;
}
