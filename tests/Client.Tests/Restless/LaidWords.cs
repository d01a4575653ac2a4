using System.Globalization;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>The word that is played is the one that he has laid, in the game in which it lay.</summary>
internal sealed class LaidWords(RestlessGuest guest) : IPromise
{
    private readonly HashSet<(long? Game, int Index)> _seen = [];
    private TestStage? _watched;
    private (long? Game, string Tiles) _laid;
    private string? _breach;

    public int Patience => 0;

    public string? FindBreach()
    {
        // Each start has a stage of its own.
        if (_watched != guest.Game.Stage)
        {
            _watched = guest.Game.Stage;
            _watched.Passed += Watch;
        }
        return _breach;
    }

    private void Watch()
    {
        if (guest.Root is not { } root)
            return;
        // Computer opponents move on this device, too.
        var played =
            from game in root.GamesManager.ActiveGames
            from move in game.GetPendingMoves()
            where move.IsWord && move.UserId == root.LoginManager.HqxId && _seen.Add((game.Id, move.MoveIndex))
            select (game.Id, TilesOf(move));
        foreach (var word in played)
            if (word != _laid)
                _breach = $"He has laid {_laid}, and {word} was played.";
        if (root.GameboardManager.GameboardState is { } board && board.GetStagedMove() is { Count: > 0 } laid)
            _laid = (board.Simulation.Game.Id, Describe(laid.Select(static piece => piece.Tile.TileBagIndex)));
    }

    /// <summary>Their numbers; beside them stand what blanks mean, and the squares that were taken already.</summary>
    private static string TilesOf(MoveData move) =>
        Describe(
            from item in move.Text!.Split(',')
            where int.TryParse(item, CultureInfo.InvariantCulture, out _)
            select int.Parse(item, CultureInfo.InvariantCulture)
        );

    private static string Describe(IEnumerable<int> tiles) => string.Join(' ', tiles.Order());
}
