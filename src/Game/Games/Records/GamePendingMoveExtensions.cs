using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>What of a game still waits for the back end.</summary>
public static class GamePendingMoveExtensions
{
    extension(GameModel game)
    {
        /// <summary>Where all play at once, a move is worth nothing later.</summary>
        public bool ShouldUsePendingActions() =>
            game.GameType is not (GameType.WordRivals or GameType.LightningDuel or GameType.LightningRound);

        /// <summary>Those at the end of the game, the last one first.</summary>
        public IEnumerable<MoveData> GetPendingMoves() =>
            game.Moves.AsEnumerable().Reverse().TakeWhile(static move => move.IsPending())!;

        public int PendingMoveCount() => game.ShouldUsePendingActions() ? game.GetPendingMoves().Count() : 0;

        /// <summary>The one to send first.</summary>
        public MoveData? GetNextPendingMove() => game.GetPendingMoves().LastOrDefault();

        public PendingPartialMoveData? GetNextPendingPartialMove() => game.PendingPartialMoves.FirstOrDefault();

        public bool HasPendingActions() =>
            game.ShouldUsePendingActions()
            && (game.GetNextPendingMove() is not null || game.PendingPartialMoves.Count > 0);

        /// <summary>
        /// Whether the player would miss what waits. The computer's moves wait here as well, and so does the end of a game.
        /// </summary>
        public bool HasPendingActionsOfPlayer() =>
            game.PendingPartialMoves.Count > 0
            || game.GetPendingMoves().Any(move => move.UserId == game.LocalPlayer?.HqxId && !move.IsGameEndingMove());

        public MoveData? GetPendingGameOverMove() =>
            game.Moves.Find(static move => move.IsPending() && move.IsGameEndingMove());
    }
}
