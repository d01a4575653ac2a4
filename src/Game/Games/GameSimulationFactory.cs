using Brisko.Core.QLogger;
using Lexaloo.Common.CrashReports;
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

    private static void HandleBreadcrumb(object? sender, BreadcrumbEventInfo eventInfo) =>
        CrashReporter.LeaveBreadcrumb(eventInfo.Title, eventInfo.Details);
}
