using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Opens games, tells players of theirs and lets them be nudged.</summary>
internal sealed class GameRequests : IBackendFeature
{
    // A finished game stays for who hasn't seen its end yet, but not for a year because the clock was wrong.
    private static readonly TimeSpan Echo = TimeSpan.FromDays(7);

    public void Map(Routes routes)
    {
        routes.Hqx.Get("games", Poll);
        routes.Hqx.Get("games/show_multiple", ShowMany);
        routes.Hqx.Post("games", Create);
        routes.Hqx.Put("games/{id}", Update);
        routes.Hqx.Post("games/{id}/nudge", Nudge);
    }

    public static int CountRunning(Call call, HqxId player) =>
        (int)(
            call.Data.Number($"select count(*) from seats where player = {player.Value} and ended = {GameStore.Never}")
            ?? 0
        );

    private static Reply Poll(Call call)
    {
        var since = call.Question.QueryNumber("moves_since") ?? 0;
        var (lately, ladder) = (call.Unix - (long)Echo.TotalSeconds, SoloChallenges.RunningSince(call));
        var games = call.Data.All(
            // The index finds what ended after one moment, so it gets the earlier of both.
            $"""
            select id, changed, is_over, moves % 2 = seat, is_over and moves = 1 and seat = 1 from seats join games on id = game
            where player = {call.Player.Value} and ended > {Math.Min(lately, ladder)}
                and (ended > {lately} or ended > {ladder} and exists (select 1 from solo_games where game = id))
                and (not is_over or last_action < {call.Unix + (long)Echo.TotalSeconds})
            order by id
            """,
            row =>
                (
                    Id: row.GetInt64(0),
                    Changed: row.GetInt64(1),
                    IsOver: row.GetBoolean(2),
                    IsToMove: row.GetBoolean(3),
                    IsTakenBack: row.GetBoolean(4)
                )
        );
        // An invitation that another person has taken back at once was no game.
        games.RemoveAll(game => game.IsTakenBack && !Partners.Has(GameStore.PlayersOf(call, game.Id)[0]));
        var resting = Blocks.RestingGames(call);
        var paused = games.Where(game => !game.IsOver && resting.Contains(game.Id)).ToList();
        games.RemoveAll(game => resting.Contains(game.Id));
        var running = games.Where(game => !game.IsOver).ToList();
        var player = call.Feature<Players>().Find(call, call.Player)!;
        var user = new GameFetchCurrentUserResponse
        {
            Id = call.Player,
            Name = player.Name,
            BriskoAccountId = player.BriskoAccountId.Value,
            HighestWordGameVersion = Players.GameVersion,
            RestingServerGameIds = [.. paused.Select(game => game.Id)],
            ServerGameIds = [.. games.Select(game => game.Id)],
            YourTurnServerGameIds = [.. running.Where(game => game.IsToMove).Select(game => game.Id)],
            TheirTurnServerGameIds = [.. running.Where(game => !game.IsToMove).Select(game => game.Id)],
        };
        call.Tell(new GamesPolled(user));
        var answers = new GameAnswers(call);
        return Reply.With(
            new
            {
                games = games.Where(game => game.Changed > since).Select(game => answers.Of(game.Id, since)),
                user,
                banned_opponents = Restrictions.BannedOpponents(call),
                presence_time_stamps = Presence.TimesOf(call, call.Question.QueryList("presence_user_ids")),
            }
        );
    }

    private static Reply ShowMany(Call call)
    {
        var answers = new GameAnswers(call);
        var since = call.Question.QueryNumber("moves_since") ?? 0;
        var resting = Blocks.RestingGames(call);
        return Reply.With(
            call.Question.QueryList("game_ids")
                .Select(id => long.TryParse(id, out var number) ? number : 0)
                .Where(id => !resting.Contains(id))
                .Where(id =>
                    call.Data.Number(
                        $"""
                        select 1 from seats
                        where player = {call.Player.Value} and game = {id} and ended >= {OldMoves.LimitOf(call)}
                        """
                    ) != null
                )
                .Select(id => answers.Of(id, since))
                .ToList()
        );
    }

    private static Reply Create(Call call)
    {
        var request = call.Question.Read<CreateGameParams>();
        if (request.OpponentId is not { } opponent || opponent == call.Player)
            return Reply.Refuse(422);
        return call.Feature<GameBook>().Open(call, call.Player, opponent, request, out var game)
            ?? Reply.With(new GameAnswers(call).Of(game!.Id)!);
    }

    /// <summary>Takes over what a feature allows to be changed; all else stays.</summary>
    private static Reply Update(Call call)
    {
        if (FindOwn(call) is not { } game)
            return Reply.Refuse(404);
        if (call.Question.Read<UpdateGameParams>().GameData is not { } sent)
            return Reply.Refuse(400);
        if (call.Tell(new GameDataSent(game, sent)) is { } refusal)
            return refusal;
        call.Feature<GameStore>().Save(call, game);
        GameBook.PushElsewhere(call, [], GameBook.NewsOfGames);
        return Reply.With(new GameAnswers(call).Of(game.Id)!);
    }

    private static Reply Nudge(Call call)
    {
        if (FindOwn(call) is not { } game)
            return Reply.Refuse(404);
        if (game.IsOver || game.PlayerToMove == call.Player)
            return Reply.Refuse(422);
        var data = game.Data;
        // Who asks again too soon gets the nudge that was.
        if (!(data.NudgedTimestamp > game.LastAction))
        {
            data.NudgedTimestamp = call.Unix;
            data.NudgeCount = (data.NudgeCount ?? 0) + 1;
            call.Feature<GameStore>().Save(call, game);
            call.Tell(new PlayerNudged(game, call.Player));
            GameBook.PushElsewhere(call, [], GameBook.NewsOfGames);
        }
        var storage = new ClientDataStorage
        {
            NudgeTimeStamp = data.NudgedTimestamp!.Value,
            NudgeCount = data.NudgeCount ?? 1,
        };
        return Reply.With(
            new NudgeGameResponse
            {
                Game = new NudgedGame { Id = game.Id, ClientDataStorage = storage },
            }
        );
    }

    private static StoredGame? FindOwn(Call call) =>
        call.Feature<GameStore>().Find(call, call.Question.PathNumber("id")) is { } game
        && game.Players.Contains(call.Player)
        && !Blocks.AreApart(call, game)
            ? game
            : null;
}
