namespace Lexaloo.Board;

/// <summary>Games remember by a turn's number that a helper is on.</summary>
internal static class HelpedTurns
{
    extension(GameboardManager gameboard)
    {
        public GameModel? Game => gameboard.GameSimulation?.Game as GameModel;

        public GameMode? Mode => gameboard.Game is { } game ? GameMode.Of(game.GameType) : null;

        /// <param name="moveIndex">Of the turn in which somebody has used it. Both players share these numbers.</param>
        public bool IsPlayersTurn(int? moveIndex) =>
            gameboard is { GameSimulation.IsLocalPlayersTurn: true, Game: { } game }
            && game.CurrentMoveIndex == moveIndex;
    }

    /// <summary>The player has just played. The game may not know of that yet.</summary>
    public static bool HasHelpedLastTurn(this GameModel game, int? moveIndex) =>
        moveIndex >= 0 && moveIndex >= game.CurrentMoveIndex - 1;
}
