using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Tests.Home;

/// <summary>Games as a player has them after some days. They are on the device alone.</summary>
internal sealed class SomeGames(TestApp app)
{
    private long _lastId;

    /// <summary>The player made the game, and both have played in turn.</summary>
    /// <param name="isTheirs">The opponent made it instead.</param>
    /// <param name="end">What the last move stands for, where it ended the game.</param>
    /// <param name="type">How the game came to be, which also tells its kind.</param>
    public GameModel Add(
        int moves,
        int hoursAgo,
        int? end = null,
        long opponent = 700002,
        bool isTheirs = false,
        string type = nameof(GameCreateType.Rematch)
    )
    {
        var users = app.Get<UserManager>();
        var other = users.GetOrAddUser(new HqxId(opponent), UserGroup.CurrentOpponents);
        other.BriskoAccountId = new(opponent);
        var now = TimeUtils.ServerDateTime().AddHours(-hoursAgo);
        var game = new GameModel
        {
            Id = --_lastId,
            CreateType = type,
            CreatedByUserId = isTheirs ? new HqxId(opponent) : users.CurrentUserId,
            CreatedAtTimestamp = TimeUtils.ServerUnix() - hoursAgo * TimeUtils.HourInSeconds,
            CurrentMoveUserId = users.CurrentUserId,
            ServerMovesCount = moves,
        };
        game.Users.AddRange([users.CurrentUser!, other]);
        for (var i = 0; i < moves; i++)
            game.Moves.Add(
                new MoveData
                {
                    Id = 100 + i,
                    UserId = game.Users[i % 2].HqxId,
                    MoveIndex = i,
                    Text = "1,2,",
                    FromX = i == moves - 1 && end is { } code ? code : 7,
                    CreatedAt = now.ToString("yyyy-MM-ddTHH:mm:ssZ"),
                }
            );
        app.Get<GamesManager>().CacheLocalGame(game);
        return game;
    }
}
