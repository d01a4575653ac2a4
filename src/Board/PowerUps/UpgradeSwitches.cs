using Lexaloo.App;
using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>Say in which games players can have more of what a helper has shown.</summary>
internal static class UpgradeSwitches
{
    /// <param name="helper">As the switches begin, like "wc_plus".</param>
    public static bool OffersMore(this ExvoResult? experiment, string helper, GameType? game)
    {
        var games = game switch
        {
            GameType.Classic or GameType.OneWord or GameType.VadevIdeve => "pvp",
            GameType.DailyChallenge => "dwp",
            GameType.SoloSeries or GameType.LegendaryLadder => "sochal",
            _ => null,
        };
        return games is not null && experiment?.GetOrDefaultVariable($"{helper}_enable_plus_{games}", false) == true;
    }
}
