using System.Globalization;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>Counts what players make of the animations after a turn.</summary>
public static class IraTaxonomy
{
    public static void TrackTapToSkipPressed(string animation, string? type, GameModel? game) =>
        Counters.Count(
            "tap_to_skip",
            "click",
            animation,
            type,
            value: game?.Opponent?.HqxId.Value,
            attribute: game?.Id?.ToString(CultureInfo.InvariantCulture)
        );
}
