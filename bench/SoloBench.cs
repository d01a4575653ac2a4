using Lexaloo.Board;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Bench;

/// <summary>A board against a computer opponent: how soon tiles are boosted and squares freeze, and whether ice rests.</summary>
internal static class SoloBench
{
    public static void Run()
    {
        using var app = new DrawnApp("SoloBoardSamples/Game");
        var (boosts, ice) = (app.Root.TileBoostManager, app.Root.TileFreezeManager);
        app.Until(() => boosts.IsUsable);
        app.PrintTime("solo: from the tap to boosted tiles", () => boosts.UseOrBuy(), () => boosts.IsUsed);
        app.Until(() => ice.State == TileFreezeState.Usable);
        app.PrintTime(
            "solo: from \"Freeze\" to the first ice",
            () => ice.Freeze(new Coord(5, 5)),
            () => ice.TurnsLeft > 0
        );
        app.PrintRest("solo: a board with ice");
    }
}
