using System.Globalization;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Home;

public static class PickMyMatchTaxonomy
{
    private static IAnalyticsManager? Analytics => ModelRoot.Instance?.Find<IAnalyticsManager>();

    public static void TrackShown() =>
        Analytics?.LogCounterEvent("one_click_pmm", kingdom: "view", phylum: "gameslist");

    public static void TrackClicked(GameModel game) =>
        Analytics?.LogCounterEvent(
            "one_click_pmm",
            kingdom: "click",
            phylum: "gameslist",
            clazz: game.Opponent?.BriskoAccountId.ToString(),
            attribute: (game.Id ?? 0).ToString(CultureInfo.InvariantCulture)
        );
}
