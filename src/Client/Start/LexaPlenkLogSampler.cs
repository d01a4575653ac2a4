/*
 * Decides by level and logger name whether a log message is sent, by comparing one number that is
 * fixed for the run with a rate. The rates lie in one table, built from the defaults and then the
 * overrides: at first those kept in the preferences, later those of a ConfigUpdatedEvent, which
 * are kept for the next start. LogShipping makes the sampler with a random number, hands it to its
 * appender and disposes it, which ends the subscription. While the experiments are unknown, or one
 * of them says so, the table is passed over.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Client;

/// <summary>
/// Lets the back end say in which share of all runs a logger's messages are sent: in a run they are all sent or none. What
/// it said last holds from the next start's first message.
/// </summary>
internal sealed class LexaPlenkLogSampler : ILogSampler, IDisposable, IEventSubscriber<ConfigUpdatedEvent>
{
    private const string SampleRateOverridesPlayerPref = "lxo::qloggersamplerateoverrides";
    private const string UniversalLoggerName = ".*";
    private const double UsualRate = 0.1;

    /// <summary>
    /// Warnings of the login and errors of the listed classes go out in every run. Infos of the
    /// login have no entry here, so they fall under the general tenth.
    /// </summary>
    private static readonly SampleRateOverride[] Defaults =
    [
        new(UniversalLoggerName, nameof(LogLevel.Error), UsualRate),
        new(UniversalLoggerName, nameof(LogLevel.Warn), UsualRate),
        new(UniversalLoggerName, nameof(LogLevel.Info), UsualRate),
        .. new[]
        {
            typeof(StoreManager),
            typeof(IAPManager),
            typeof(EconomyManager),
            typeof(IAPPurchaseService),
            typeof(ExvoManager),
            typeof(LoginManager),
        }.Select(static type => new SampleRateOverride(type.FullName, nameof(LogLevel.Error), 1)),
        new(typeof(LoginManager).FullName, nameof(LogLevel.Warn), 1),
    ];

    private readonly PreferencesBase _preferences;
    private readonly Func<IExvoManager?> _experiments;
    private readonly double _sessionSamplerValue;
    private Dictionary<(string Name, string Level), double> _rates;
    private EventHandle<ConfigUpdatedEvent>? _update;

    /// <param name="experiments">None before they are known; until then all is sent.</param>
    /// <param name="sessionSamplerValue">Where this run stands among all, from 0 to 1.</param>
    public LexaPlenkLogSampler(PreferencesBase preferences, Func<IExvoManager?> experiments, double sessionSamplerValue)
    {
        (_preferences, _experiments, _sessionSamplerValue) = (preferences, experiments, sessionSamplerValue);
        // The stored rates stand before the subscription begins, so an event replaces them and not
        // the other way round.
        _rates = With(Stored());
        GameEventBus.Instance.Subscribe(this, ref _update);
    }

    /// <summary>
    /// LogShipping draws the number from 0 to 0.999 in thousandths. With a rate of 0.1 the draws 0
    /// to 0.099 pass, a tenth of the runs; 1 lets each draw pass and 0 none, because the comparison
    /// is strict.
    /// </summary>
    public bool IsSampled(LogLevel level, string name, string message, Exception? e, object? userId) =>
        _sessionSamplerValue < GetSampleRate(level, name, message, e, userId);

    public double GetSampleRate(LogLevel level, string name, string message, Exception? e, object? userId)
    {
        if (name.Length == 0)
            return 0;
        // Comes before the table, so even an override of 0 doesn't hold back a named logger as
        // long as this is true.
        if (IsUnsampled())
            return 1;
        // The logger's own entry wins over the general one. ".*" is looked up as a plain key, not
        // matched as a pattern. A level with neither entry gets 0.
        return _rates.TryGetValue((name, $"{level}"), out var rate)
            ? rate
            : _rates.GetValueOrDefault((UniversalLoggerName, $"{level}"));
    }

    public bool ShouldLogSampleRateField() => true;

    public void OnEvent(ConfigUpdatedEvent eventData)
    {
        var overrides = eventData.Configuration.QLoggerSampleRates;
        // Built from the defaults again, so an override that the new list lacks is gone at once.
        _rates = With(overrides);
        if (overrides.Count > 0)
            _preferences.SetString(SampleRateOverridesPlayerPref, JsonConvert.SerializeObject(overrides));
        else
            _preferences.DeleteKey(SampleRateOverridesPlayerPref);
        _preferences.Save();
    }

    public void Dispose() => GameEventBus.Instance.Unsubscribe(ref _update);

    /// <summary>The later one of two for the same holds.</summary>
    private static Dictionary<(string Name, string Level), double> With(IEnumerable<SampleRateOverride> overrides)
    {
        var rates = new Dictionary<(string, string), double>();
        // The defaults come first and the same key is overwritten, so an override wins. Entries
        // without a name or level are left out.
        foreach (var one in Defaults.Concat(overrides))
            if (one is { LoggerName: { Length: > 0 } name, Level: { } level })
                rates[(name, level)] = one.SampleRate;
        return rates;
    }

    private bool IsUnsampled() =>
        _experiments() is not { } experiments
        || (
            experiments.GetOptimization(ExvoOptimizations.QLoggerSampling) is { } sampling
            && sampling.TryGetVariable("override_sampling", out bool isOff)
            && isOff
        );

    /// <summary>
    /// Text that can't be parsed is logged and counts as no overrides, so a damaged preference
    /// doesn't keep the sampler from being made.
    /// </summary>
    private SampleRateOverride[] Stored()
    {
        try
        {
            return JsonConvert.DeserializeObject<SampleRateOverride[]>(
                _preferences.GetString(SampleRateOverridesPlayerPref)
            ) ?? [];
        }
        catch (JsonException e)
        {
            Log<LexaPlenkLogSampler>.Error(e, "Failed to load sample rate config from player prefs");
            return [];
        }
    }
}
