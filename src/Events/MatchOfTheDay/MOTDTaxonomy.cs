using System.Globalization;

namespace Lexaloo.Events;

/// <summary>What is counted of the day's opponent among the games.</summary>
public static class MOTDTaxonomy
{
    private const string Cell = "motd";

    public static void TrackMOTDCellViewed() => Counters.Count("flows", "gameslist", Cell, "viewed");

    public static void TrackMOTDCellPress(MOTDManager match)
    {
        Counters.Count("flows", "gameslist", Cell, "clicked", value: 0);
        Counters.Count(
            "status",
            "gameslist",
            Cell,
            genus: match.CoinAmount.ToString(CultureInfo.InvariantCulture),
            value: match.AdsFreeDuration
        );
    }
}
