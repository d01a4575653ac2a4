using System.Globalization;
using Lexaloo.Common.Time;

namespace Lexaloo.Store;

// Where scenes are offered, and how often. What was seen today follows the player from device to device.
public sealed partial class WatchToEarnUIManager
{
    private readonly RemoteStorageFacade<RemoteStorageModel.WatchToEarn> _remote;
    private readonly Alarm _midnight;

    public bool IsFeatureEnabled => Optimization.IsOn("WatchToEarnEnabled");

    /// <summary>What a scene for coins brings.</summary>
    public int CoinRewardAmount => Optimization?.GetOrDefaultVariable("watch_to_earn_coin_reward", 0) ?? 0;

    public IEnumerable<WatchToEarnSurfacingPoint> ValidSurfacingPoints =>
        Enum.GetValues<WatchToEarnSurfacingPoint>().Where(IsValid);

    public FeatureCarouselSection SectionName => FeatureCarouselSection.WatchToEarn;

    public int CardCount =>
        IsInitialized.Value
        && Model.LastFeatureCarouselClick < TimeUtils.PstMidnightUtcMS()
        && Optimization.IsOn("fc_enabled")
        && IsValid(WatchToEarnSurfacingPoint.FeatureCarousel)
            ? 1
            : 0;

    Task IFeatureCarouselFeature.WhenReady => Task.WhenAll(WhenInitialized, _remote.WhenFirstFetchComplete);

    /// <summary>Beside the calendar's gifts each scene of a day may bring another amount.</summary>
    private bool EnableVaryingRewards => Optimization.IsOn("enable_varying_rewards");

    private string VaryingRewardsListAsString =>
        Optimization?.GetOrDefaultVariable("w2e_daily_calendar_varying_rewards", "") ?? "";

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.WatchToEarn);

    public bool IsValid(WatchToEarnSurfacingPoint point) =>
        IsFeatureEnabled
        && point != WatchToEarnSurfacingPoint.Invalid
        && (CountToday(point) < GetViewCap(point) || IsOwed(point))
        && !(
            point == WatchToEarnSurfacingPoint.DailyBonus
            && (GetCoinRewardAmount(point) == 0 || RewardWouldExceedCoinCap(point))
        );

    /// <summary>How many scenes a day.</summary>
    public int GetViewCap(WatchToEarnSurfacingPoint point)
    {
        var own = $"{point}DailyViewCap";
        var name = Optimization?.Variables?.ContainsKey(own) == true ? own : "UniversalDailyViewCap";
        return Optimization?.GetOrDefaultVariable(name, 0) ?? 0;
    }

    /// <returns>What the next scene at the place brings; 0 when its amounts are used up.</returns>
    public int GetCoinRewardAmount(WatchToEarnSurfacingPoint point) =>
        point == WatchToEarnSurfacingPoint.DailyBonus && EnableVaryingRewards
            ? VaryingRewardsListAsString
                .Split(',')
                .Select(static text => int.TryParse(text, CultureInfo.InvariantCulture, out var coins) ? coins : 0)
                .Where(static coins => coins > 0)
                .ElementAtOrDefault(CountToday(point))
            : CoinRewardAmount;

    /// <summary>The card goes for the day, also if the player leaves the scene early.</summary>
    public void RegisterFeatureCarouselClick() => SetFeatureCarouselClick(TimeUtils.ServerUnixMS());

    public void OnEvent(ExvoExperimentsFetchedEvent eventData)
    {
        if (eventData.ExperimentNames.Contains(ExvoOptimizations.WatchToEarn.Name))
            UpdateCard();
    }

    private bool RewardWouldExceedCoinCap(WatchToEarnSurfacingPoint point) =>
        _economy.GetCoinCap() < _economy.CoinBalance + GetCoinRewardAmount(point);

    private void SetFeatureCarouselClick(long time)
    {
        Model.LastFeatureCarouselClick = time;
        Save();
        UpdateCard();
    }

    private static void UpdateCard() => GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);

    private int CountToday(WatchToEarnSurfacingPoint point)
    {
        var midnight = TimeUtils.PstMidnightUtcMS();
        return _remote.Model.LocalImpressions.Count(seen => seen.Date >= midnight && seen.SurfacingPoint == $"{point}");
    }

    private void RecordViewAt(WatchToEarnSurfacingPoint point)
    {
        var midnight = TimeUtils.PstMidnightUtcMS();
        var seen = _remote.Model.LocalImpressions;
        seen.RemoveWhere(earlier => earlier.Date < midnight);
        seen.Add(new(TimeUtils.ServerUnixMS(), $"{point}"));
    }

    private void AwaitMidnight()
    {
        var midnight = TimeUtils.PstDateTimeAsUtcDateTime(TimeUtils.PstMidnight().AddDays(1));
        _midnight.SetFor(TimeUtils.DateTimeToTimestampMS(midnight), () =>
        {
            AwaitMidnight();
            UpdateCard();
        });
    }
}
