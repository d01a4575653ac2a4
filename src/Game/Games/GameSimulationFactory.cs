using Brisko.Core.QLogger;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Tasks;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Record;

namespace Lexaloo.Game;

/// <summary>Plays games as their records say. The dictionary of a game's language must be loaded.</summary>
public static class GameSimulationFactory
{
    public static GameSimulation CreateSimulation(IGameModel game)
    {
        var simulation = GameSimulation.Create(game, Log<GameSimulation>.Instance);
        simulation.BreadcrumbEventHandle += HandleBreadcrumb;
        simulation.Init();
        return simulation;
    }

    /// <summary>Looks at a game on another thread, as it stands now, while the game goes on.</summary>
    /// <param name="throughMove">Looks at it as it was after so many moves and steps, counted from 0.</param>
    public static Task LookAside(IGameModel game, Action<GameSimulation> look, int? throughMove = null)
    {
        var record = new GameSnapshot(game);
        return Aside.Run(() =>
        {
            var simulation = CreateSimulation(record);
            if (throughMove is { } move)
                simulation.StepToMove(move);
            else
                simulation.StepToLastMove();
            look(simulation);
        });
    }

    private static void HandleBreadcrumb(object? sender, BreadcrumbEventInfo eventInfo) =>
        CrashReporter.LeaveBreadcrumb(eventInfo.Title, eventInfo.Details);
}
