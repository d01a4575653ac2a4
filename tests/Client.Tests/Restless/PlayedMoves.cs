using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>A word that was played is played: the back end has it, or what he has played there on another device.</summary>
internal sealed class PlayedMoves(RestlessGuest guest) : IPromise
{
    private readonly HashSet<(long Game, int Index)> _unseen = [];

    public int Patience => 60;

    public string? FindBreach()
    {
        if (guest.Root is { } root)
            _unseen.UnionWith(
                from game in root.GamesManager.ActiveGames
                where game.Id is not null
                from move in game.Moves
                where move?.UserId == root.LoginManager.HqxId
                select (game.Id!.Value, move.MoveIndex)
            );
        guest.Game.Backend.Do(call =>
            _unseen.RemoveWhere(move =>
                call.Data.Number($"select 1 from moves where game = {move.Game} and move_index = {move.Index}")
                    is not null
            )
        );
        return _unseen.Count == 0 ? null : $"The move {_unseen.First()} is lost.";
    }
}
