/*
 * Sets up a consent platform for one player at a time and turns his answers into a yes or no for
 * each partner. Begin initializes the platform, clears or restores its session as the stored
 * player and time demand, and passes the result on through ConsentChanged. The two dialogs run
 * through Show and Take, which report, store and tell what he answered; until Begin has
 * initialized the platform, they only return an error. Begin raises a counter, and code that has
 * awaited the platform compares it with its own copy, to drop what belongs to an earlier player.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Brisko.Ads.Engine;

/// <summary>
/// Sees to it that players are asked who may learn of them, and tells the partners. Where there is no platform that asks,
/// there is nobody to learn anything.
/// </summary>
public sealed class ConsentManager(IConsentPlatform? platform, PreferencesBase preferences)
{
    private const int MostAttempts = 6;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);
    private static readonly ConsentAnswer Unavailable = new() { Error = "nobody asks for consent here" };
    private static readonly ConsentAnswer Outdated = new() { Error = "another player has come meanwhile" };

    private readonly ConsentManagementStorage _storage = new(preferences);
    private ConsentManagementConfiguration? _configuration;
    private string _playerId = "";
    private IReportService? _reports;
    private bool _shouldCollectConsent;

    // What the platform says of an earlier player is nothing about this one.
    private int _begin;

    /// <summary>By the names of the partners.</summary>
    public event Action<IReadOnlyDictionary<string, bool>>? ConsentChanged;

    /// <summary>Whether there is something that the player can decide.</summary>
    public bool CmpEnabled { get; private set; }

    /// <summary>For the choice of ads.</summary>
    public IReadOnlyDictionary<string, object?> Attributes =>
        CmpEnabled
            ? new Dictionary<string, object?>
            {
                ["custom.cmpVendor"] = _configuration!.Vendor,
                ["custom.cmpEnable"] = true,
                ["custom.cmpShouldReprompt"] = _configuration.ShouldReprompt,
                ["custom.shouldCollectConsent"] = _shouldCollectConsent,
            }
            : new Dictionary<string, object?>();

    /// <summary>Learns what the player has said. If that fails for good, nobody may learn of him.</summary>
    public async Task Begin(ConsentManagementConfiguration? configuration, string playerId, IReportService? reports)
    {
        var begin = ++_begin;
        (_configuration, _playerId, _reports) = (configuration, playerId, reports);
        (CmpEnabled, _shouldCollectConsent) = (false, false);
        if (configuration is not { Enabled: true } || platform is null || configuration.Vendor != platform.Name)
            return;
        var start = TimeUtil.Clock.GetTimestamp();
        if (!await Try(() => platform.Initialize(configuration.SettingsId)))
            return;
        // Not final yet: a restore that fails for good sets it back to false in Try.
        CmpEnabled = true;
        if (ShouldClearUserSession(configuration))
        {
            var error = await platform.ClearUserSession();
            // A newer Begin owns the fields and the storage by now, so this one must not clear
            // them.
            if (begin != _begin)
                return;
            if (error is not null)
            {
                Log<ConsentManager>.Warn("Failed to clear consent management session information: {0}", error);
                // The stored player and time stay, so the next Begin with the same input tries to
                // clear again. The player can still be asked.
                return;
            }
            _storage.Clear();
        }
        if (ShouldRestore(configuration) && !await Try(() => platform.RestoreUserSession(configuration.ControllerId)))
            return;
        _storage.Flush(playerId, configuration.LastUpdated);
        // The flag is what the last successful Try left: from the restore if there was one,
        // otherwise from the initialization.
        reports?.ReportConsentPlatform(_shouldCollectConsent, AdLoader.MillisecondsSince(start));
    }

    /// <summary>Asks the player if he hasn't been asked.</summary>
    public Task ReadyToCollectConsent() => _shouldCollectConsent ? ShowFirstLayer() : Task.CompletedTask;

    /// <returns>What went wrong, if anything did.</returns>
    public async Task<string?> ShowFirstLayer()
    {
        var answer = await Show(static platform => platform.ShowFirstLayer());
        if (answer.Error is null)
        {
            _shouldCollectConsent = false;
            // The configuration can't be null here, as an answer without an error needs
            // CmpEnabled, which Begin sets only when it has one.
            _configuration = _configuration! with { ShouldReprompt = false };
        }
        return Take(answer);
    }

    /// <returns>What went wrong, if anything did.</returns>
    public async Task<string?> ShowConsentSettingsDialog(bool showCloseButton) =>
        Take(await Show(platform => platform.ShowSecondLayer(showCloseButton)));

    /// <summary>
    /// Without a ControllerId the server knows of no earlier answer, so a session that belongs to
    /// another player, or that has a stored time, has to go. This and ShouldRestore can't both be
    /// true.
    /// </summary>
    private bool ShouldClearUserSession(ConsentManagementConfiguration configuration) =>
        configuration.ControllerId == "" && (_playerId != _storage.PlayerId || _storage.LastUpdated is not null);

    /// <summary>
    /// The comparison is negated so that a missing time on either side leads to a restore. For the
    /// same player, 100 from the server against 200 stored restores nothing, while 300 does.
    /// </summary>
    private bool ShouldRestore(ConsentManagementConfiguration configuration) =>
        configuration.ControllerId != ""
        && (_playerId != _storage.PlayerId || !(configuration.LastUpdated <= _storage.LastUpdated));

    /// <summary>
    /// Repeats the call until an answer has no error. With six attempts of up to ten seconds and
    /// five pauses of one second, that takes about 65 seconds at most. False means either that the
    /// attempts are used up, which turns asking off and empties the storage, or that another Begin
    /// has taken over, which changes nothing here.
    /// </summary>
    private async Task<bool> Try(Func<Task<ConsentAnswer>> ask)
    {
        var begin = _begin;
        for (var attempt = 1; ; attempt++)
        {
            var asking = ask();
            var isSilent = await Task.WhenAny(asking, TaskUtil.Delay(Patience)) != asking;
            var answer = isSilent ? new() { Error = "no answer" } : await asking;
            if (begin != _begin)
                return false;
            if (answer.Error is null)
            {
                _shouldCollectConsent = answer.ShouldCollectConsent;
                // As long as he hasn't been asked, the empty dictionary makes every partner a no,
                // whatever the platform returned.
                Tell(answer.ShouldCollectConsent ? new Dictionary<string, bool>() : answer.Consents);
                return true;
            }
            if (attempt == MostAttempts)
            {
                Log<ConsentManager>.Warn("Nobody can ask for consent: {0}", answer.Error);
                CmpEnabled = false;
                Tell(new Dictionary<string, bool>());
                _storage.Clear();
                return false;
            }
            await TaskUtil.Delay(TimeSpan.FromSeconds(1));
            // Checked again after the pause, or the next attempt would ask the platform about a
            // player who has gone.
            if (begin != _begin)
                return false;
        }
    }

    private async Task<ConsentAnswer> Show(Func<IConsentPlatform, Task<ConsentAnswer>> ask)
    {
        if (!CmpEnabled)
            return Unavailable;
        var begin = _begin;
        var answer = await ask(platform!);
        // Another player may have begun while the dialog was open. The old answer then becomes an
        // error, so that Take neither stores nor tells it.
        return begin == _begin ? answer : Outdated;
    }

    private string? Take(ConsentAnswer answer)
    {
        if (answer.Error is not null)
            return answer.Error;
        // Without an interaction nothing is reported or stored, but the partners still hear what
        // the platform returned.
        if (answer.UserInteraction is { } interaction)
        {
            _reports?.ReportConsent(answer.ControllerId, interaction);
            // The time of the answer is taken from the clock here, so that a later Begin with an
            // older time from the server doesn't restore over it.
            _storage.Flush(_playerId, TimeUtil.Clock.GetUtcNow().ToUnixTimeMilliseconds());
        }
        // Several of the platform's names can stand for one partner, who gets a yes only if all of
        // them have one: with a and b both mapped to p, a true and b missing make p false.
        Tell(answer.Consents);
        return null;
    }

    /// <summary>Whoever isn't named may not.</summary>
    private void Tell(IReadOnlyDictionary<string, bool> consents) =>
        ConsentChanged?.Invoke(
            _configuration!
                .DpsMappings.GroupBy(static partner => partner.Value, static partner => partner.Key)
                .ToDictionary(
                    static partner => partner.Key,
                    partner => partner.All(name => consents.GetValueOrDefault(name))
                )
        );
}
