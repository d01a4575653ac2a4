/*
 * Turns ad notices and decisions about ads into calls of Counters.Count. Notices of cards and
 * banners first go through a table of names, and a moment that is missing there ends the call
 * uncounted. Much of it then runs through the private Count, which fills in the app version and
 * the SDK version; the other methods call Counters directly and lay out the fields their own way.
 * FindSurfacingPoint counts nothing and only names the kind of game on the board. Nothing is kept
 * between calls.
 */
using System.Globalization;
using Brisko.Ads.Engine;
using Brisko.Core;
using Lexaloo.Board;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Record;

namespace Lexaloo.Store;

/// <summary>What is counted of the ads themselves.</summary>
internal static class AdsTaxonomy
{
    /// <summary>
    /// The table is also the filter: TrackInterstitial drops a moment that has no entry here.
    /// Failing to load and failing to display have separate names, so the two can be told apart in
    /// the counts.
    /// </summary>
    private static readonly Dictionary<AdMoment, string> Cards = new()
    {
        [AdMoment.Displayed] = "displayedInterstitial",
        [AdMoment.Clicked] = "clickedInterstitial",
        [AdMoment.Dismissed] = "dismissedInterstitial",
        [AdMoment.Skipped] = "skippedInterstitial",
        [AdMoment.FailedToLoad] = "failedToLoadInterstitial",
        [AdMoment.FailedToDisplay] = "failedInterstitial",
    };

    /// <summary>
    /// Has fewer moments than the cards, so a dismissed or skipped notice for a banner is dropped.
    /// Here "failedBanner" means that loading failed, while "failedInterstitial" means that
    /// displaying failed.
    /// </summary>
    private static readonly Dictionary<AdMoment, string> Banners = new()
    {
        [AdMoment.Displayed] = "displayedBanner",
        [AdMoment.Clicked] = "clickedBanner",
        [AdMoment.FailedToLoad] = "failedBanner",
    };

    /// <summary>
    /// Null as long as there is no ModelRoot, so counting works that early too, just without a
    /// version.
    /// </summary>
    private static string? Build => ModelRoot.Instance?.Plenk.Get<PlenkSettings>().AppVersion;

    public static void TrackDravInitialized() => Count("initialized", "drav");

    /// <summary>Whether the player has time without ads, and by what.</summary>
    public static void TrackNoAdsProducts(EconomyManager economy)
    {
        // A player without such products gives one count with "false"; otherwise there is one
        // count per current product. The temporary product goes by the seasonal pass id when the
        // player has VIP for the current season, so that the count names what really gave it.
        if (!economy.HasNoAds())
            Counters.Count("session_stats", "ads_free_status", "false", "");
        else
            foreach (var product in economy.CurrentNoAdsProducts)
                Counters.Count(
                    "session_stats",
                    "ads_free_status",
                    "true",
                    product == EconomyManager.StoreTempNoAdsProductId
                    && ModelRoot.Instance?.Find<IRewardsPassManager>()?.HasVipForCurrentSeason == true
                        ? EconomyManager.RewardsPassSeasonalAdsFreeId
                        : product
                );
    }

    /// <param name="shownFor">How long the banner has been there.</param>
    public static void TrackBanner(AdNotice notice, TimeSpan shownFor)
    {
        if (!Banners.TryGetValue(notice.Moment, out var name))
            return;
        // Only a click carries the time the banner has been there; the other moments leave the
        // value null.
        var isClick = notice.Moment == AdMoment.Clicked;
        var milliseconds = (long)shownFor.TotalMilliseconds;
        Count(name, slot: notice.SlotName, value: isClick ? milliseconds : null);
        // A click is counted a second time under its own name instead of "ad_tracking", with the
        // current route. The time goes in as text here, in the invariant culture so that it reads
        // the same on every device.
        if (isClick)
            Counters.Count(
                name,
                $"{ModelRoot.Instance?.NavigationManager.CurrentRoute.Value?.RouteName}",
                clazz: Build,
                family: notice.SlotName,
                genus: milliseconds.ToString(CultureInfo.InvariantCulture),
                attribute: DRAVManager.SdkVersion
            );
    }

    /// <param name="point">What the card came after.</param>
    /// <param name="sinceDisplay">How long ago the last card came; none before the first.</param>
    public static void TrackInterstitial(AdNotice notice, string point, TimeSpan? sinceDisplay)
    {
        if (!Cards.TryGetValue(notice.Moment, out var name))
            return;
        // A displayed card gives two counts: first the attempt, with only the point, then the
        // display itself with slot and time.
        if (notice.Moment == AdMoment.Displayed)
            Count("attemptinterstitial", point);
        // The cast drops the fraction, so 90.9 seconds are counted as 90. Before the first card
        // the time is null and stays null.
        Count(name, point, notice.SlotName, (long?)sinceDisplay?.TotalSeconds);
    }

    /// <summary>
    /// A puzzle's name takes the place of the game type. With neither a puzzle nor a game the field
    /// is an empty string, as the interpolation turns null into one.
    /// </summary>
    public static void TrackInterstitialAdShowSuppressed(IGameModel? game, string reason, string? puzzle = null) =>
        Counters.Count("ad_tracking", "interstitial", puzzle ?? $"{game?.GameType}", "no_ad", reason, value: game?.Id);

    public static void TrackInterstitialAdAttemptToShow(IGameModel? game, string? puzzle) =>
        Counters.Count("ad_tracking", "interstitial", puzzle ?? $"{game?.GameType}", "show_ad", value: game?.Id);

    /// <summary>What the device's own ads want to have counted.</summary>
    public static void TrackCall(TrackContext context) =>
        Counters.Count(
            context.Counter ?? "",
            context.Kingdom,
            context.Phylum,
            context.Clazz,
            context.Family,
            context.Genus,
            long.TryParse(context.Value, CultureInfo.InvariantCulture, out var value) ? value : null,
            context.Milestone
        );

    /// <summary>The game on the board; empty without one.</summary>
    public static string FindSurfacingPoint()
    {
        // The pattern also fails when the manager or its state is null, so below this line both
        // board and root are there.
        if (ModelRoot.Instance is not { GameboardManager.GameboardState: { } board } root)
            return "";
        // Classic and solo games are split further. A classic game against a celebrity practice
        // partner gives "ClassicFFO", and every other classic one "ClassicPvP", even if the
        // simulation's game is no GameModel. Types without a case go by their enum name, so
        // renaming such a member changes what is counted.
        return board.GameType switch
        {
            GameType.Classic => board.Simulation.Game is GameModel { IsAgainstCelebrityPracticePartner: true }
                ? "ClassicFFO"
                : "ClassicPvP",
            GameType.DailyChallenge => "DailyWordPlay",
            GameType.SoloSeries => root.ChallengesManager.IsFlashSoloChallenge(board.Simulation.Game as GameModel)
                ? "FlashSoloChallenge"
                : "SoloChallenge",
            _ => $"{board.GameType}",
        };
    }

    /// <summary>
    /// The version is put in family and the slot in genus. The extra count of a click in
    /// TrackBanner has them in clazz and family instead, so the two can't be merged without moving
    /// fields.
    /// </summary>
    private static void Count(string kingdom, string? phylum = null, string? slot = null, long? value = null) =>
        Counters.Count(
            "ad_tracking",
            kingdom,
            phylum,
            family: Build,
            genus: slot,
            value: value,
            attribute: DRAVManager.SdkVersion
        );
}
