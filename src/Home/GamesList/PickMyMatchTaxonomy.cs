using System.Globalization;

namespace Lexaloo.Home;

public static class PickMyMatchTaxonomy
{
    public static void TrackShown() => Counters.Count("one_click_pmm", "view", "gameslist");

    public static void TrackClicked(GameModel game) =>
        Counters.Count(
            "one_click_pmm",
            "click",
            "gameslist",
            game.Opponent?.BriskoAccountId.ToString(),
            attribute: (game.Id ?? 0).ToString(CultureInfo.InvariantCulture)
        );
}
