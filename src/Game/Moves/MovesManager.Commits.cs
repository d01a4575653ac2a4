/*
 * Takes moves that were made in a simulation, turns them into move data and starts sending them. A
 * played word first goes to the registered processors, one of which may take over the sending; a
 * SwapPlus step goes to its own processors, which may change it before it leaves. Passes, swaps,
 * resignations and boosts are sent without processors. The Commit methods return without waiting
 * for the back end, and only a resignation acts on the result here.
 */
using Brisko.Core.QLogger;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

// What was played in a simulation, and the features that have to do with it.
public sealed partial class MovesManager
{
    /// <summary>
    /// Sorted by type, so processors run in the order of the enum and not of registration. A type
    /// can be added only once: a second Add with the same key throws ArgumentException.
    /// </summary>
    private readonly SortedList<NormalMoveProcessorType, INormalMoveCommitProcessor> _normalMoveCommitProcessors = [];
    private readonly List<ISwapPlusMoveCommitProcessor> _swapPlusMoveCommitProcessors = [];

    public void AddNormalMoveProcessor(NormalMoveProcessorType type, INormalMoveCommitProcessor processor) =>
        _normalMoveCommitProcessors.Add(type, processor);

    public void AddSwapPlusMoveProcessor(ISwapPlusMoveCommitProcessor processor) =>
        _swapPlusMoveCommitProcessors.Add(processor);

    public void Commit(GameSimulation.NormalMove move, GameSimulation simulation) =>
        CommitNormalMove(move.CreateMoveData(simulation), simulation, simulation.IsGameOver);

    /// <param name="sendGameOverMove">Whether the move ends the game.</param>
    public void CommitNormalMove(MoveData move, GameSimulation simulation, bool sendGameOverMove)
    {
        CrashReporter.LeaveBreadcrumb(
            "Move played",
            new Dictionary<string, object?>
            {
                ["gameId"] = move.GameId,
                ["move"] = move.MoveIndex,
                ["tiles"] = move.Text,
            }
        );
        // Collected into an array first, so that each processor is asked once and all have
        // answered before the first OnMoveSend starts. A lazy query would ask again below, when a
        // processor may already have changed the simulation.
        INormalMoveCommitProcessor[] concerned =
        [
            .. _normalMoveCommitProcessors.Values.Where(processor => processor.ShouldProcess(move, simulation)),
        ];
        // Started in order but not awaited, so one processor may still be at work when the next
        // begins or when the move is sent.
        foreach (var processor in concerned)
            processor.OnMoveSend(move, simulation).DoNotAwait(Log<MovesManager>.Instance);
        // One overriding processor is enough to hold back the usual sending, though the others
        // have run as well. It must then send the move itself, or the move doesn't go out.
        if (!concerned.Any(processor => processor.DoesOverrideMoveSendFlow))
            Send(move, simulation, sendGameOverMove);
    }

    public void Commit(GameSimulation.PassMove move, GameSimulation simulation) =>
        Send(move.CreateMoveData(simulation), simulation, simulation.IsGameOver);

    public void Commit(GameSimulation.ResignMove move, GameSimulation simulation) =>
        Resign(move.CreateMoveData(simulation), simulation).DoNotAwait(Log<MovesManager>.Instance);

    /// <summary>
    /// On the legendary ladder the end of the game is only read from the simulation; in other games
    /// a swap first has the simulation check for the end and mark it. The move data is created
    /// before that, since arguments are evaluated from left to right.
    /// </summary>
    public void Commit(GameSimulation.SwapMove move, GameSimulation simulation) =>
        Send(
            move.CreateMoveData(simulation),
            simulation,
            GameOf(simulation).IsLegendaryLadder ? simulation.IsGameOver : simulation.CheckAndMarkGameAsOver()
        );

    /// <summary>
    /// Processors get the same step in the order they were added, so a later one sees the changes
    /// of an earlier one. Sending has to come after the loop for the changes to be included.
    /// </summary>
    public void Commit(GameSimulation.SwapPlusMove move, GameSimulation simulation)
    {
        var step = move.CreatePartialMoveData(simulation, PartialMoveType.SwapPlus);
        foreach (var processor in _swapPlusMoveCommitProcessors)
            if (processor.ShouldProcess(simulation))
                processor.ModifyMoveData(step);
        Send(step, simulation);
    }

    public void Commit(GameSimulation.TileBoostMove move, GameSimulation simulation) =>
        Send(move.CreateMoveData(simulation, GetTileBoostPartialMoveType(move.BoostType)), simulation);

    /// <summary>
    /// A boost type without an entry throws before anything is sent, so a new one needs its partial
    /// move type here.
    /// </summary>
    public static string GetTileBoostPartialMoveType(BoostType boostType) =>
        boostType switch
        {
            BoostType.Streaks => PartialMoveType.TileBoostStreaks,
            BoostType.Powerup => PartialMoveType.TileBoostPowerup,
            BoostType.SuperAbility => PartialMoveType.SuperAbility,
            BoostType.PostMoveSuperAbility => PartialMoveType.PostMoveSuperAbility,
            BoostType.PostMovePowerfulTile => PartialMoveType.PostMovePowerfulTile,
            BoostType.PostMoveFireTile => PartialMoveType.PostMoveFireTile,
            _ => throw new ArgumentOutOfRangeException(
                nameof(boostType),
                $"Boost type: {boostType} has no corresponding partial move type"
            ),
        };

    /// <summary>
    /// Waits for the answer, unlike the other moves, because GameResigned may be dispatched only
    /// when SendMove returns true. After false the listeners hear nothing.
    /// </summary>
    private async Task Resign(MoveData move, GameSimulation simulation)
    {
        if (await SendMove(GameOf(simulation), move, simulation.IsGameOver))
            GameEventBus.Instance.Dispatch(new GameResigned(simulation.Game));
    }

    private void Send(MoveData move, GameSimulation simulation, bool sendGameOverMove) =>
        SendMove(GameOf(simulation), move, sendGameOverMove).DoNotAwait(Log<MovesManager>.Instance);

    /// <summary>
    /// The step belongs to the turn after the last one and gets the index of the last counted step,
    /// so the simulation must have counted it already. With LastTurnIndex 4 and PartialMoveCount 2
    /// it goes out as step 1 of turn 5.
    /// </summary>
    private void Send(PartialMoveData step, GameSimulation simulation) =>
        AddAndSendPartialMove(GameOf(simulation), step, simulation.LastTurnIndex + 1, simulation.PartialMoveCount - 1)
            .DoNotAwait(Log<MovesManager>.Instance);

    /// <summary>
    /// Holds only for simulations whose game is a GameModel; another type throws
    /// InvalidCastException before the move is sent.
    /// </summary>
    private static GameModel GameOf(GameSimulation simulation) => (GameModel)simulation.Game;
}
