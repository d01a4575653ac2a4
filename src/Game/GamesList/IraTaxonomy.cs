using System.Globalization;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>Counts what players make of the animations after a turn.</summary>
public static class IraTaxonomy
{
    public static void TrackTapToSkipPressed(string animation, string? type, GameModel? game) =>
        ModelRoot
            .Instance?.Find<IAnalyticsManager>()
            ?.LogCounterEvent(
                "tap_to_skip",
                game?.Opponent?.HqxId.Value,
                "click",
                animation,
                type,
                attribute: game?.Id?.ToString(CultureInfo.InvariantCulture)
            );
}
