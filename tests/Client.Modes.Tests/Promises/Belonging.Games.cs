using Lexaloo.Game;

namespace Lexaloo.Tests;

internal sealed partial record Belonging
{
    public static readonly Belonging Words = new(
        "words",
        static root =>
            root.GamesManager.AllGames.Sum(game =>
                game.Moves.Count(move => move is { IsPass: false } && move.UserId == root.UserManager.CurrentUserId)
            ),
        static (call, player) => call.Data.Number($"select count(*) from plays where player = {player.Value}") ?? 0
    );

    public static readonly Belonging Games = new(
        "games",
        static root => root.GamesManager.AllGames.Count,
        static (call, player) => call.Data.Number($"select count(*) from seats where player = {player.Value}") ?? 0
    );

    public static readonly Belonging EndedGames = new(
        "ended games",
        static root => root.GamesManager.AllGames.Count(static game => game.IsGameOver),
        static (call, player) =>
            call.Data.Number(
                $"select count(*) from games join seats on game = id where player = {player.Value} and is_over"
            ) ?? 0
    );
}
