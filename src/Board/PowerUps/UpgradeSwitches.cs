using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>Say in which games players can have more of what a helper has shown.</summary>
internal static class UpgradeSwitches
{
    /// <param name="helper">As the switches begin, like "wc_plus".</param>
    public static bool OffersMore(this ExvoResult? experiment, string helper, GameType? game) =>
        NamesOf(game) is { Switch: var games }
        && experiment?.GetOrDefaultVariable($"{helper}_enable_plus_{games}", false) == true;

    /// <param name="helper">As the packages begin, like "lxo3_vision_plus".</param>
    /// <returns>None for games without such an upgrade.</returns>
    public static string? NamePackage(string helper, GameType? game) =>
        NamesOf(game) is { Package: var games } ? $"{helper}_{games}" : null;

    private static (string Switch, string Package)? NamesOf(GameType? game) =>
        game switch
        {
            GameType.Classic or GameType.OneWord or GameType.VadevIdeve => ("pvp", "classic"),
            GameType.DailyChallenge => ("dwp", "dwp"),
            GameType.SoloSeries or GameType.LegendaryLadder => ("sochal", "sochal"),
            _ => null,
        };
}
