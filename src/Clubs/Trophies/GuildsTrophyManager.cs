/*
 * Works out from the current club's data whether a trophy boost is inactive, active or about to
 * end, and takes multiplier, packages and durations from an experiment. FindState computes
 * BoostState, again whenever the club's data, its validity or the awaited moments signal a change.
 * The other figures are read anew on each call.
 */
using Brisko.Schedulers;
using Lexaloo.Common.Time;

namespace Lexaloo.Clubs;

/// <summary>Knows whether each trophy counts more for the player's club now, and what that costs.</summary>
public sealed class GuildsTrophyManager : InjectableBase
{
    /// <summary>
    /// In seconds, like the expiration from which it is subtracted: 1800.
    /// </summary>
    private const long ExpiringTimeThreshold = 30 * 60;

    private readonly GuildsManager _guilds;
    private readonly EconomyManager _economy;
    private readonly ExvoManager _experiments;
    private readonly Moments _moments;

    public GuildsTrophyManager(
        GuildsManager guilds,
        EconomyManager economy,
        ExvoManager experiments,
        Scheduler scheduler
    )
    {
        (_guilds, _economy, _experiments) = (guilds, economy, experiments);
        // Must exist before BoostState is made, which listens to it and asks it in FindState.
        _moments = Own(new Moments(scheduler));
        BoostState = Own(
            new DataFlowFunc<BoostState>(
                FindState,
                guilds.CurrentGuildMetaUpdatedObservable,
                guilds.HasValidCurrentGuildObservable,
                _moments
            )
        );
        Init(guilds, economy, experiments);
    }

    public DataFlowFunc<BoostState> BoostState { get; }

    /// <summary>
    /// Expiring counts as active too, so CurrentMultiplier keeps its full value until the very end.
    /// </summary>
    public bool IsTrophyBoostActive => BoostState.Value != Clubs.BoostState.Inactive;

    /// <summary>In seconds of Unix time; 0 when there never was one.</summary>
    public long TrophyBoostExpirationTimestampSeconds =>
        _guilds.CurrentGuild?.Meta.GuildTrophyBoost?.ExpirationSeconds ?? 0;

    /// <summary>The club has heard of it lately.</summary>
    public bool IsTrophyBoostChatOnCooldown =>
        TimeUtils.ServerUnix() - (_guilds.CurrentGuild?.Meta.GuildTrophyBoost?.LastNotifiedAtSeconds ?? 0)
        < Variable("chat_notif_cooldown");

    /// <summary>
    /// A boost that is over, or the 0 of a club that never had one, would otherwise give a negative
    /// time.
    /// </summary>
    public long BoostTimeRemainingSeconds =>
        Math.Max(0, TrophyBoostExpirationTimestampSeconds - TimeUtils.ServerUnix());

    /// <summary>How often a trophy counts during a boost.</summary>
    public int TrophyBoostMultiplier => Math.Max(1, Variable("trophy_boost_multiplier"));

    /// <summary>How often it counts now.</summary>
    public int CurrentMultiplier => IsTrophyBoostActive ? TrophyBoostMultiplier : 1;

    /// <summary>What can be bought; nothing while the packages are on their way.</summary>
    public IReadOnlyList<PackageModel> TrophyBoostPackageModels =>
        Optimization.IsOn()
            ?
            [
                .. (Optimization.GetJSONVariable<string[]>("trophy_boost_packages") ?? [])
                    .Select(_economy.GetPackageModel)
                    .OfType<PackageModel>()
                    .Where(static package => package.CoinCost > 0),
            ]
            : [];

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.GuildsTrophyBoost);

    /// <summary>In seconds.</summary>
    public long GetDurationForBoostPackage(PackageModel package) =>
        package.PackageProducts.Sum(line => (long)Variable($"{line.ProductIdentifier}_duration") * line.Quantity);

    /// <summary>
    /// A missing experiment and a missing variable both give 0. TrophyBoostMultiplier raises that
    /// to 1, and a product without a duration adds nothing to its package.
    /// </summary>
    private int Variable(string name) => Optimization?.GetOrDefaultVariable(name, 0) ?? 0;

    private BoostState FindState()
    {
        var end = TrophyBoostExpirationTimestampSeconds;
        // The end is asked about first, because by then the threshold has passed as well. With an
        // end of 10000 the boost is Active before 8200, Expiring between 8200 and 10000, and
        // Inactive after that. An end of 0 is long past and gives Inactive.
        return _moments.HasCome(end) ? Clubs.BoostState.Inactive
            : _moments.HasCome(end - ExpiringTimeThreshold) ? Clubs.BoostState.Expiring
            : Clubs.BoostState.Active;
    }
}
