using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Time;

namespace Lexaloo.Store;

/// <summary>What is counted of scenes that give something.</summary>
public static class WatchToEarnTaxonomy
{
    private const int InstantSeconds = 3;

    /// <summary>Players see that there is a scene.</summary>
    public static void TrackWatchToEarnButtonShowing(WatchToEarnSurfacingPoint point) =>
        Count("show_w2e_button", point, "succeed", Describe(isReady: true), "w2e_eligible");

    public static void TrackWatchToEarnInitialization(bool enabled) =>
        Count("initialize_library", clazz: enabled ? "succeed" : "fail");

    public static void TrackWatchToEarnPrecacheSucceeded() => Count("request_ad", clazz: "succeed");

    public static void TrackWatchToEarnPrecacheFailedByCCPA() =>
        Count("request_ad", clazz: "fail", family: "ccpa_opt_out");

    public static void TrackWatchToEarnAdAvailable(bool available) => Count("is_ad_ready", clazz: Describe(available));

    public static void TrackWatchToEarnAdRequested(WatchToEarnSurfacingPoint point, bool adWasReady) =>
        Count("launch_ad", point, "click", Describe(adWasReady));

    public static void TrackWatchToEarnAdLaunched(WatchToEarnSurfacingPoint point, string? impressionId = null) =>
        Count("show_ad", point, "succeed", impressionId, GameAt(point));

    public static void TrackWatchToEarnAdFailedToLaunch(WatchToEarnSurfacingPoint point) =>
        Count("show_ad", point, "fail", genus: GameAt(point));

    public static void TrackWatchToEarnAdFinished(WatchToEarnSurfacingPoint point) =>
        Count("show_ad", point, "finish", genus: GameAt(point));

    public static void TrackWatchToEarnAdClosed(
        WatchToEarnSurfacingPoint point,
        bool shouldGrantReward,
        string impressionId
    ) => Count("show_ad", point, shouldGrantReward ? "finish_video" : "close_early", impressionId);

    /// <param name="finishedTimestamp">When the scene was seen, in seconds.</param>
    public static void TrackWatchToEarnGrantResult(
        WatchToEarnSurfacingPoint point,
        bool succeeded,
        long finishedTimestamp,
        int coins
    ) =>
        Count(
            "grant_reward",
            point,
            !succeeded ? "fail"
                : TimeUtils.ServerUnix() - finishedTimestamp <= InstantSeconds ? "succeed_instantly"
                : "succeed_later",
            value: succeeded ? coins : 0
        );

    /// <summary>The icon above the games belongs to none.</summary>
    private static string GameAt(WatchToEarnSurfacingPoint point) =>
        point == WatchToEarnSurfacingPoint.DapGamelist
            ? "DynamicAdPlacement"
            : $"{ModelRoot.Instance?.GameboardManager.GameboardState?.GameType}";

    private static string Describe(bool isReady) => isReady ? "ad_became_ready" : "ad_unavailable";

    private static void Count(
        string kingdom,
        WatchToEarnSurfacingPoint? point = null,
        string? clazz = null,
        string? family = null,
        string? genus = null,
        long? value = null
    ) => Counters.Count("w2e", kingdom, point?.GetEnumStringValue(), clazz, family, genus, value);
}
