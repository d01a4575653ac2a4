using Lexaloo.App;
using Lexaloo.Solo;

namespace Lexaloo.Tests;

internal static class LadderPlay
{
    /// <summary>From the games list, as somebody who has read what the ladder is.</summary>
    public static void PlayOnLadder(this TestGame game)
    {
        const string Play = "LadderGame/Face/Line/Play";
        game.Until(() => game.Stage.Has(Play));
        ModelRoot.Instance!.LegendaryLadderUIManager.Remember(static seen => seen.CompletedSinglePanelFtueFlow = true);
        game.Tap(Play);
    }
}
