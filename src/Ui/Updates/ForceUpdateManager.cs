using System.Globalization;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Observables;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Tells the player about a newer version of the game. Without one that the back end can't do without, he may go on; once he
/// has said so, he isn't asked again until the next log-in.
/// </summary>
public sealed class ForceUpdateManager
    : InjectableBase,
        IDeepLinkHelper,
        IEventSubscriber<ForceUpdateRequiredEvent>,
        IEventSubscriber<ForceUpdateDialogClosedEvent>
{
    private readonly IExvoManager _experiments;
    private readonly DialogManager _dialogs;
    private readonly ConfigManager _config;
    private readonly IProtoDatabase _rows;
    private readonly AppInfo _app;
    private readonly float _appVersion;
    private readonly Observable<bool> _isBlocked = new(false);
    private bool _hasSeenPrompt;
    private bool _isLeftOpen;
    private bool _isRequiredByBackend;

    public ForceUpdateManager(
        ExvoManager experiments,
        DialogManager dialogs,
        ConfigManager config,
        DeepLinkManager links,
        IProtoDatabase rows,
        AppInfo app
    )
    {
        (_experiments, _dialogs, _config, _rows, _app) = (experiments, dialogs, config, rows, app);
        float.TryParse(app.BuildVersion, CultureInfo.InvariantCulture, out _appVersion);
        links.RegisterDeepLinkHelper(this);
        Init(experiments, dialogs);
    }

    /// <summary>The player has to answer first.</summary>
    public Task WhenBlockIsReleased => _isBlocked.WhenValueIsFalseAsync();

    /// <summary>Empty where no store has the game.</summary>
    public string StoreAddress =>
        _rows
            .GetSetting(_app.Sku == LexaSKU.Lexa1 ? "Lexloo1GooglePlayStoreURL" : "Lexloo2GooglePlayStoreURL")
            ?.StringValue
        ?? "";

    private bool IsBelowClientMinVersion => _config.CurrentConfiguration.ClientMinVersion > _appVersion;

    private ExvoResult? Experiment => _experiments.GetOptimization(ExvoOptimizations.ForceUpdate);

    private bool IsHardUpdate => IsBelowClientMinVersion || IsTargetNewer && Experiment.IsOn("hard_prompt_enabled");

    private bool IsTargetNewer =>
        Experiment is { } experiment
        && experiment.IsOn()
        && experiment.GetOrDefaultVariable("target_version_android", 0f) > _appVersion;

    public void TryShowForceUpdateDialog()
    {
        if (_isBlocked.Value || _hasSeenPrompt || !(_isRequiredByBackend || IsBelowClientMinVersion || IsTargetNewer))
            return;
        var isSoftUpdate = !IsHardUpdate;
        if (_dialogs.SpawnDialogWithData<ForceUpdateWindowViewModel>(isSoftUpdate) is not { } dialog)
            return;
        ForceUpdateTaxonomy.Track("view", isSoftUpdate);
        // Nobody waits for a question that doesn't come.
        _isBlocked.Value = !dialog.DidFailToSpawn;
        dialog.LoadComplete += (_, _) => _isBlocked.Value &= dialog.DidSpawn;
    }

    /// <summary>Leads to the newer version.</summary>
    public void UpdateApplication()
    {
        if (StoreAddress is { Length: > 0 } address)
            Host.OpenAddress(address);
    }

    public Task PrepareForDeepLinkExecution(DeepLinkParameters parameters) => WhenBlockIsReleased;

    public void OnEvent(ForceUpdateRequiredEvent eventData)
    {
        _isRequiredByBackend = true;
        TryShowForceUpdateDialog();
    }

    public void OnEvent(ForceUpdateDialogClosedEvent eventData)
    {
        if (!_isLeftOpen)
            Release();
        _isLeftOpen = false;
    }

    protected override void InitializeInternal()
    {
        Events.Add<ForceUpdateRequiredEvent>(this);
        Events.Add<ForceUpdateDialogClosedEvent>(this);
        Events.Add<ConfigUpdatedEvent>(TryShowForceUpdateDialog);
        Events.Add<ExvoExperimentsFetchedEvent>(TryShowForceUpdateDialog);
    }

    protected override void DoLogout()
    {
        // What goes with the player's other dialogs, nobody has answered.
        _isLeftOpen = _isBlocked.Value;
        _isBlocked.Value = _hasSeenPrompt = false;
    }

    private void Release()
    {
        _hasSeenPrompt = true;
        _isBlocked.Value = false;
    }
}
