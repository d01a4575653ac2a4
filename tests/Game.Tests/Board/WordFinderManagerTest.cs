/*
 * Checks which move searches of WordFinderManager are announced to the game and what a search step
 * may do to them. The constructor loads English, waits until the finder is ready and then listens
 * for PossibleMovesChangedEvent; Open activates a new game on the board, which starts a search.
 * Feature is registered as a search step, and its event lets a test watch, disturb or fail a
 * search from within. Searches run beside the test, so results are awaited with Until.
 */
using System.Collections.Concurrent;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Simulation.Search;
using Lexaloo.Tests.Simulation;

namespace Lexaloo.Tests.Game;

public sealed class WordFinderManagerTest : IDisposable
{
    private readonly TestApp _app = new(static table => table.AddAllBelowFeatures().Add(static _ => new Feature()));
    private readonly GameboardManager _board;
    private readonly WordFinderManager _finder;
    private readonly Heard<PossibleMovesChangedEvent> _results;

    public WordFinderManagerTest()
    {
        English.Load(_app);
        _board = _app.Get<GameboardManager>();
        _finder = _app.Get<WordFinderManager>();
        _app.Until(() => _finder.IsInitialized.Value);
        _results = new();
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Only_the_latest_state_of_the_board_is_announced_with_what_features_make_of_it()
    {
        // Two searches may run side by side.
        var seen = new ConcurrentQueue<(int Player, int Moves)>();
        _app.Get<Feature>().HasWork += (board, found) => seen.Enqueue((board.LocalPlayerIndex, found.Moves.Count));
        Open();
        // Asks for the same position again right after Open has done so, which makes two searches
        // of which one may be announced.
        _board.GameboardState!.TriggerSimulationChangedEvent(SimulationUpdateReason.Unknown);
        _app.Until(() => _results.Count > 0 && seen.Count == 2);
        // Leaves a surplus announcement time to arrive; without this the check for a single event
        // could pass too early.
        _app.Run(0.1);
        var moves = _results.Events.Single().MovesCollector.Moves;
        Assert.True(moves is [{ Score: > 0 }, ..]);
        Assert.Equal([(0, moves.Count), (0, moves.Count)], seen);
    }

    [Fact]
    public void A_feature_that_fails_keeps_the_moves_from_nobody()
    {
        using var expected = new RecordedLog();
        _app.Get<Feature>().HasWork += static (_, _) => throw new InvalidOperationException("Bad settings.");
        Open();
        _app.Until(() => _results.Count == 1);
    }

    [Fact]
    public void A_search_knows_the_game_as_it_was_when_it_began()
    {
        // -1 tells a step that never ran from one that counted no moves.
        var seen = -1;
        // Adds a move to the live game in the middle of the search. The simulation handed to the
        // step must still count 0, so the search may not read the live record.
        _app.Get<Feature>().HasWork += (board, _) =>
        {
            ((GameRecord)_board.GameSimulation!.Game).Moves.Add(new MoveData());
            seen = board.Game.GetNumberOfMoves();
        };
        Open();
        _app.Until(() => _results.Count == 1);
        Assert.Equal(0, seen);
    }

    [Fact]
    public void Other_games_and_searches_of_a_feature_are_not_announced()
    {
        Open();
        _app.Until(() => _results.Count == 1);
        var other = NewGame();
        // This game is not the one on the board, so its change must lead to no announcement.
        GameEventBus.Instance.Dispatch(new SimulationChangedEvent(other, SimulationUpdateReason.Unknown));
        var own = new AllMovesCollector();
        WordFinderRequest? done = null;
        // A search asked for directly fills the collector it was given and answers through its
        // callback, with the same request object that was returned here. The count of
        // announcements stays at the one from Open.
        var request = _finder.RequestWordFinder(other, own, answered => done = answered);
        _app.Until(() => done is not null);
        Assert.Same(request, done);
        Assert.NotEmpty(own.Moves);
        Assert.Equal(1, _results.Count);
    }

    [Fact]
    public void A_board_that_is_left_gets_no_result()
    {
        var isFound = false;
        _app.Get<Feature>().HasWork += (_, _) => isFound = true;
        Open();
        // Leaves the board while its search may still be under way.
        _board.Deactivate();
        _app.Until(() => isFound);
        var isOver = false;
        // Serves as a marker: once this later search is over, a result of the abandoned one has
        // had its time to show up.
        _finder.RequestWordFinder(NewGame(), new AllMovesCollector(), _ => isOver = true);
        _app.Until(() => isOver);
        Assert.Equal(0, _results.Count);
    }

    private static GameSimulation NewGame()
    {
        var simulation = GameSimulationFactory.CreateSimulation(Table.NewRecord());
        // Brings the new simulation up to the state of its record before it is shown or searched.
        simulation.StepToLastMove();
        return simulation;
    }

    private void Open()
    {
        var simulation = NewGame();
        _board.ActivateGame(simulation, new GameboardNavigationRouteParameters(simulation.Game));
    }

    private sealed class Feature : IWordSearchStep
    {
        public event Action<GameSimulation, AllMovesCollector>? HasWork;

        /// <summary>
        /// Handlers run inside the search, so whatever they throw reaches the finder as a failure
        /// of this step. Without a handler the step does nothing.
        /// </summary>
        public void WorkOut(GameSimulation simulation, AllMovesCollector moves) => HasWork?.Invoke(simulation, moves);
    }
}
