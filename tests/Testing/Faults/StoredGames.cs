using Lexaloo.Backend;
using Lexaloo.Simulation;

namespace Lexaloo.Tests;

public static class StoredGames
{
    /// <summary>A game as it lies in the back end.</summary>
    public static GameSimulation Replay(this IMortalBackend backend, long id)
    {
        StoredGame game = null!;
        backend.Do(call => game = call.Feature<GameStore>().Find(call, id)!);
        game.Viewer = game.Players[0];
        var simulation = GameSimulation.Create(game);
        simulation.Init();
        simulation.StepToLastMove();
        return simulation;
    }
}
