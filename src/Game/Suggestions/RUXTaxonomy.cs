using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>What is counted of players who are back.</summary>
public static class RUXTaxonomy
{
    public static void TrackRuxMotdViewed() => Counters.Count("flows", "react_flow", "motd_bot", "viewed");

    public static void TrackRuxMotdClicked() => Counters.Count("flows", "react_flow", "motd_bot", "clicked");
}
