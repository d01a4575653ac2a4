using Brisko.Core.JsonUtil;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Track;

namespace Brisko.Metrics.UserAcquisition;

/// <summary>
/// Tells the networks that bring players what becomes of them. It begins when a player is there and the app allows it, and
/// leaves out the networks that may not measure.
/// </summary>
public sealed class UATracker : IDisposable
{
    private const string ToggleKey = "UA_MMP_Toggle_Config";
    private const string VersionKey = "UASDK_BundleVersion";

    private readonly PreferencesBase _preferences;
    private readonly UATrackerSettings _settings;
    private readonly MMPToggleConfigAdapter _toggles;
    private readonly List<TrackerStrategyBase> _strategies;
    private readonly UALogger _logger;
    private bool _isSessionStarted;
    private bool _isEnabled;
    private bool _isStarted;
    private bool _isDisposed;

    public UATracker(
        PreferencesBase preferences,
        UATrackerSettings settings,
        MMPToggleConfigAdapter toggles,
        IEnumerable<TrackerStrategyBase> strategies,
        UALogger logger
    )
    {
        (_preferences, _settings, _toggles, _logger) = (preferences, settings, toggles, logger);
        _strategies = [.. strategies];
        foreach (var strategy in _strategies)
            strategy.OnTrackEventStarted += name => UATrackEventStarted?.Invoke(name);
    }

    /// <summary>Tells the name of each event that a network hears of.</summary>
    public event Action<string>? UATrackEventStarted;

    /// <summary>A player is there.</summary>
    public void StartTrackingSession()
    {
        _isSessionStarted = true;
        Start();
    }

    public void Enable()
    {
        _isEnabled = true;
        _strategies.ForEach(static strategy => strategy.Enable());
        Start();
    }

    public void Disable()
    {
        _isEnabled = false;
        _strategies.ForEach(static strategy => strategy.Disable());
    }

    public bool OnApplicationResumed() => TrackAppOpen();

    public bool OnRegistration(Snid registrar) => TrackCustomEvent("Registration", [new("registrar", $"{registrar}")]);

    public bool OnFTUECompleted() => TrackCustomEvent("FTUEComplete");

    public bool OnLeveledUp(string level) => TrackCustomEvent("LeveledUp", [new("newLevel", level)]);

    public bool OnTutorialCompleted(string tutorialIdentifier) =>
        TrackCustomEvent("TutorialComplete", [new("tutorialIdentifier", tutorialIdentifier)]);

    public bool TrackLogin() => TrackCustomEvent("Login");

    /// <returns>False also for a purchase without a price that isn't free.</returns>
    public bool TrackPurchase(string currencyCode, double revenue, TransactionInfo transactionInfo) =>
        currencyCode.Length > 0
        && (transactionInfo.IsFree || revenue != 0)
        && Track(
            new UAEventParams("Purchase", [])
            {
                CurrencyCode = currencyCode,
                Revenue = revenue,
                TransactionInfo = transactionInfo,
            }
        );

    public bool TrackCustomEvent(string eventName, params IReadOnlyList<KeyValuePair<string, string?>> parameters) =>
        Track(new UAEventParams(eventName, parameters));

    public void Dispose()
    {
        _isDisposed = true;
        _strategies.ForEach(static strategy => strategy.Dispose());
    }

    private bool TrackAppOpen() => TrackCustomEvent("AppOpen", [new("UASDKVersion", StandardEvent.PlenkVersion)]);

    /// <returns>Whether all networks take it that want to hear of it.</returns>
    private bool Track(UAEventParams trackEvent)
    {
        if (_isDisposed || trackEvent.EventName.Length == 0)
            return false;
        // Before that nobody can be asked whether the back end wants to read this.
        if (_isStarted)
            _logger.Trace<UATracker>($"Attempting to track {trackEvent.EventName}");
        var isTaken = true;
        foreach (var strategy in _strategies)
            if (strategy.HasCustomEventDefinition(trackEvent.EventName))
                isTaken &= strategy.TrackEvent(trackEvent);
        return isTaken;
    }

    private async void Start()
    {
        if (_isDisposed || _isStarted || !_isSessionStarted || !_isEnabled)
            return;
        _isStarted = true;
        var toggles = await RequestMMPToggleConfigAsync();
        if (_isDisposed)
            return;
        foreach (var forbidden in _strategies.FindAll(strategy => !strategy.IsEnabled(toggles)))
        {
            forbidden.Disable();
            _strategies.Remove(forbidden);
        }
        _strategies.ForEach(static strategy => strategy.StartTrackingSession());
        TrackAppOpen();
        CheckGameUpdated();
    }

    /// <returns>What was known last, when nobody says anything now.</returns>
    private async Task<IReadOnlyDictionary<string, string?>> RequestMMPToggleConfigAsync()
    {
        var delay = _settings.MMPToggleConfigRetryInitialDelay;
        for (var retries = 0; ; retries++)
        {
            try
            {
                var config = await _toggles.GetMMPToggleConfigAsync();
                _preferences.SetString(ToggleKey, Json.Serialize(config));
                _preferences.Save();
                return config!;
            }
            catch (Exception e) when (retries < _settings.MMPToggleConfigMaxRetries)
            {
                _logger.Warn<UATracker>($"Failed, will retry in {delay.TotalSeconds} seconds.  Error: {e.Message}");
            }
            catch (Exception e)
            {
                _logger.Error<UATracker>("RequestMMPToggleConfig failed", e);
                return (
                    Json.Deserialize(_preferences.GetString(ToggleKey)) as Dictionary<string, object?> ?? []
                ).ToDictionary(static one => one.Key, static one => one.Value as string);
            }
            await TaskUtil.Delay(delay);
            delay *= _settings.MMPToggleConfigRetryIntervalMultiplier;
            if (delay > _settings.MMPToggleConfigMaxRetryDelay)
                delay = _settings.MMPToggleConfigMaxRetryDelay;
        }
    }

    private void CheckGameUpdated()
    {
        var last = _preferences.GetString(VersionKey);
        if (last == _settings.GameBundleVersion)
            return;
        if (last.Length > 0)
            TrackCustomEvent("GameUpdated");
        _preferences.SetString(VersionKey, _settings.GameBundleVersion);
        _preferences.Save();
    }
}
