/*
 * Keeps a table of request policies and answers lookups from it. The table is built in layers:
 * first the built-in entries, then the overrides stored on the device, each merged field by field
 * over what is there. When a ConfigUpdatedEvent comes, the table is reset, the new overrides are
 * laid over the built-in entries and the list is stored for the next start. Lookups try the entry
 * for the fetch type first and fall back to the one for the request itself.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Json;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.App;

/// <summary>
/// The table of policies. The back end may replace parts of it; what it said last is kept on the device and holds from
/// the next start on.
/// </summary>
public sealed class NetworkCallConfig : INetworkCallConfig, IEventSubscriber<ConfigUpdatedEvent>, IDisposable
{
    /// <summary>
    /// Stored lists are found under this key only, so with another one the overrides already on a
    /// device would no longer be read.
    /// </summary>
    public const string ConfigOverridesPlayerPref = "lxo::networkcallconfigs";

    /// <summary>
    /// Holds before the first event, and after one that names no number.
    /// </summary>
    private const int DefaultMaxTimeoutRetries = 5;

    /// <summary>
    /// Fields left out stay null and are looked up elsewhere. For get_user_data with
    /// warm_launch_offerwall the freshness is 60 from the special entry, while the 4 retries come
    /// from the plain one; with another fetch type the freshness is 300.
    /// </summary>
    private static readonly NetworkCallConfigOverride[] BuiltIn =
    [
        new()
        {
            RequestId = "get_users_challenges_classic",
            RetryCount = 4,
            FreshnessSeconds = 300,
        },
        new()
        {
            RequestId = "get_users_challenges_personal",
            RetryCount = 4,
            FreshnessSeconds = 300,
        },
        new() { RequestId = "get_users_challenges_by_type", RetryCount = 4 },
        new()
        {
            RequestId = "get_users_challenges_by_type",
            FetchType = "ChallengeExpiration",
            FreshnessSeconds = 0,
            JitterSeconds = 600,
        },
        new() { RequestId = "get_users_challenges_by_id", RetryCount = 4 },
        new() { RequestId = "get_users_challenges_future", RetryCount = 4 },
        // Moves wait in their games, and are sent again from there.
        new() { RequestId = "post_moves", RetryCount = 0 },
        new() { RequestId = "post_users_discover_candidates", RetryCount = 4 },
        new() { RequestId = "get_users_matching_hqxids", RetryCount = 4 },
        new() { RequestId = "get_users_matching_brisko_account_ids", RetryCount = 4 },
        new()
        {
            RequestId = "get_games",
            RetryCount = 4,
            FreshnessSeconds = 50,
        },
        new()
        {
            RequestId = "get_user_data",
            RetryCount = 4,
            FreshnessSeconds = 300,
        },
        new()
        {
            RequestId = "get_user_data",
            FetchType = "warm_launch_offerwall",
            FreshnessSeconds = 60,
        },
        new() { RequestId = "post_assignments", RetryCount = 4 },
        new() { RequestId = "get_jumps_manifest_hash", FreshnessSeconds = 14400 },
        new() { RequestId = "get_coin_products", FreshnessSeconds = 7200 },
        new() { RequestId = "get_packages_index", FreshnessSeconds = 1800 },
    ];

    private readonly IPreferences _preferences;
    private readonly IEventBus _eventBus;
    /// <summary>
    /// Filled by Subscribe through the ref, and needed again by Dispose to end the subscription.
    /// </summary>
    private EventHandle<ConfigUpdatedEvent>? _settingsUpdated;

    /// <summary>By request id and fetch type; an empty fetch type stands for the request itself.</summary>
    private readonly Dictionary<(string RequestId, string FetchType), NetworkCallConfigOverride> _entries = [];

    public NetworkCallConfig(IPreferences preferences, IEventBus eventBus)
    {
        (_preferences, _eventBus) = (preferences, eventBus);
        // The defaults must come before the stored overrides, since the later value wins in a
        // merge and the reset clears the table.
        ResetToDefaults();
        foreach (var stored in Stored())
            ApplyConfigOverride(stored);
        // Comes last, so that an event can't be handled first and then be overlaid by the older
        // stored overrides.
        _eventBus.Subscribe(this, ref _settingsUpdated);
    }

    /// <summary>
    /// Stays 0 until the first event: unlike the overrides, this and the number of retries are not
    /// stored for the next start.
    /// </summary>
    public int ServiceTimeoutSeconds { get; private set; }

    public int ServiceTimeoutRetries { get; private set; } = DefaultMaxTimeoutRetries;

    public void OnEvent(ConfigUpdatedEvent eventData)
    {
        var settings = eventData.Configuration;
        ApplyOverrides(settings.NetworkCallOverrides);
        ServiceTimeoutSeconds = settings.ServiceTimeoutSeconds ?? 0;
        // A missing number gives 5, and a negative one such as -3 gives 0.
        ServiceTimeoutRetries = Math.Max(settings.ServiceTimeoutRetries ?? DefaultMaxTimeoutRetries, 0);
    }

    public void Dispose() => _eventBus.Unsubscribe(ref _settingsUpdated);

    /// <summary>
    /// Each part is looked up by itself, so a policy may mix the special entry, the plain one and
    /// the standard. For get_games only the retry count is set: 4 retries with the standard factor
    /// 3 and base 2 wait 6, 18, 54 and 162 seconds.
    /// </summary>
    public RetryPolicy GetRetryPolicy(string requestId, string? fetchType)
    {
        var standard = new RetryPolicy();
        return new RetryPolicy(
            Find(requestId, fetchType, entry => entry.RetryCount) ?? standard.RetryCount,
            Find(requestId, fetchType, entry => entry.ExponentialFactor) ?? standard.ExponentialFactor,
            Find(requestId, fetchType, entry => entry.BaseInterval) ?? standard.BaseInterval
        );
    }

    public int GetFreshnessSeconds(string requestId, string? fetchType) =>
        Find(requestId, fetchType, entry => entry.FreshnessSeconds) ?? 0;

    public int GetJitterSeconds(string requestId, string? fetchType) =>
        Find(requestId, fetchType, entry => entry.JitterSeconds) ?? 0;

    public bool IsForceDisabled(string requestId, string? fetchType) =>
        Find(requestId, fetchType, entry => entry.DisableForce) ?? false;

    /// <summary>Replaces all that the back end said before, also for the next start.</summary>
    public void ApplyOverrides(IReadOnlyList<NetworkCallConfigOverride>? overrides)
    {
        // Without this, an override that is missing from the new list would go on holding.
        ResetToDefaults();
        // With nothing to override, the built-in entries are left as they are and the stored list
        // is dropped.
        if (overrides is null or [])
        {
            _preferences.DeleteKey(ConfigOverridesPlayerPref);
            return;
        }
        foreach (var changed in overrides)
            ApplyConfigOverride(changed);
        // The list is stored as it came, with the entries that were refused above; they are
        // checked again at the next start, as stored entries take the same way in.
        _preferences.SetString(
            ConfigOverridesPlayerPref,
            JsonConvert.SerializeObject(overrides, LexaJsonSerializer.Settings)
        );
        _preferences.Save();
    }

    /// <returns>Whether it was of use.</returns>
    public bool ApplyConfigOverride(NetworkCallConfigOverride? changed)
    {
        // Catches a null entry too, which a stored list can contain.
        if (string.IsNullOrEmpty(changed?.RequestId))
        {
            Log<NetworkCallConfig>.Error("Attempting to add config for empty request id!");
            return false;
        }
        // One bad number refuses the whole entry, and what the table held for it stays.
        if (!IsValid(changed))
        {
            Log<NetworkCallConfig>.Warn("Invalid override provided for {0} {1}", changed.RequestId, changed.FetchType);
            return false;
        }
        // A missing and an empty fetch type share one key, that of the request itself.
        var key = (changed.RequestId, changed.FetchType ?? "");
        // An override of get_games that sets only the freshness to 10 keeps the 4 retries from the
        // built-in entry.
        _entries[key] = _entries.TryGetValue(key, out var entry) ? Merge(entry, changed) : changed;
        return true;
    }

    private void ResetToDefaults()
    {
        _entries.Clear();
        foreach (var entry in BuiltIn)
            ApplyConfigOverride(entry);
    }

    /// <summary>
    /// Text that can't be parsed, or that stands for null, counts as no overrides, so a damaged
    /// preference leaves the built-in entries in force.
    /// </summary>
    private List<NetworkCallConfigOverride> Stored()
    {
        var text = _preferences.GetString(ConfigOverridesPlayerPref);
        try
        {
            return JsonConvert.DeserializeObject<List<NetworkCallConfigOverride>>(text, LexaJsonSerializer.Settings)
                ?? [];
        }
        catch (JsonException e)
        {
            Log<NetworkCallConfig>.Error(e, "Failed to load config from player prefs");
            return [];
        }
    }

    /// <summary>
    /// Falls back per field, not per entry: a null in the special entry leads on to the plain one,
    /// but a 0 or false there is an answer and ends the search. T must be a struct so that null can
    /// mean "not set".
    /// </summary>
    private T? Find<T>(string requestId, string? fetchType, Func<NetworkCallConfigOverride, T?> value)
        where T : struct =>
        (
            !string.IsNullOrEmpty(fetchType) && _entries.TryGetValue((requestId, fetchType), out var special)
                ? value(special)
                : null
        ) ?? (_entries.TryGetValue((requestId, ""), out var entry) ? value(entry) : null);

    /// <summary>
    /// Makes a new record and leaves both inputs alone. That matters because the table holds the
    /// very objects of BuiltIn, which must be unchanged for the next reset.
    /// </summary>
    private static NetworkCallConfigOverride Merge(
        NetworkCallConfigOverride entry,
        NetworkCallConfigOverride changed
    ) =>
        entry with
        {
            RetryCount = changed.RetryCount ?? entry.RetryCount,
            ExponentialFactor = changed.ExponentialFactor ?? entry.ExponentialFactor,
            BaseInterval = changed.BaseInterval ?? entry.BaseInterval,
            FreshnessSeconds = changed.FreshnessSeconds ?? entry.FreshnessSeconds,
            JitterSeconds = changed.JitterSeconds ?? entry.JitterSeconds,
            DisableForce = changed.DisableForce ?? entry.DisableForce,
        };

    /// <summary>
    /// Null passes as "not set". Zero is allowed for the counts and seconds, as post_moves needs
    /// it, but not for the factor and the interval, where every wait would become zero.
    /// </summary>
    private static bool IsValid(NetworkCallConfigOverride changed) =>
        changed
            is { RetryCount: null or >= 0, FreshnessSeconds: null or >= 0, JitterSeconds: null or >= 0 }
                and { ExponentialFactor: null or > 0, BaseInterval: null or > 0 };
}
