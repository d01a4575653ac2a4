using System.Collections.Concurrent;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>Every hour a club gets a board, and each member three minutes for the best word he can lay there.</summary>
internal sealed class OneWord : IBackendFeature
{
    public const int TimeLimit = 180;

    private const string ResultsTask = "one_word.results";
    private const string Reward = "lxo3_club_trophies";

    private const int MostResults = 3;
    private const int HoursKept = 24;
    private const long ClubsPerHour = 1L << 32;

    private readonly ConcurrentDictionary<(GuildId Club, long Hour), Lazy<OneWordBoard?>> _boards = [];

    public IReadOnlyList<string> Schema =>
        [
            """
                create table one_words (
                    player integer not null references players on delete cascade,
                    hour integer not null,
                    club integer not null references clubs on delete cascade,
                    start integer not null,
                    word text,
                    score integer not null default 0,
                    time integer not null default 0,
                    primary key (player, hour)
                ) without rowid;
                create index one_words_by_club on one_words (club, hour);
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Get("one_word/game", Open);
        routes.Hqx.Post("one_word/move", Play);
        routes.Hqx.Post("one_word/rollover", ShowHour);
        routes.Due(ResultsTask, TellResults);
    }

    private Reply ShowHour(Call call)
    {
        if (Clubs.FindOf(call, call.Player) is not { } club || Describe(call, club.Id) is not { } shown)
            return Reply.Refuse(404);
        return Reply.With(
            new ProtoOneWordRolloverResponse
            {
                RolloverTime = OneWordMessages.ToTimestamp(shown.RolloverTimeInSeconds),
                MoveTimeLimit = TimeLimit,
                MaxLeaderboardSize = Clubs.UsualMembers,
                Rewards = new() { CoinProducts = { RewardOf(call) } },
                CurrentLeaderboard = { shown.CurrentLeaderboard!.Select(OneWordMessages.ToMessage) },
                PreviousLeaderboard = { shown.PreviousLeaderboard!.Select(OneWordMessages.ToMessage) },
            }
        );
    }

    /// <summary>The player's time begins when he first sees the board.</summary>
    private Reply Open(Call call)
    {
        if (Clubs.FindOf(call, call.Player) is not { } club || BoardOf(call, club.Id, HourOf(call)) is not { } board)
            return Reply.Refuse(404);
        // Words of those who have left stay.
        if (
            Rank(call, club.Id, board.Hour, withStarted: true) is { Count: >= Clubs.UsualMembers } words
            && words.TrueForAll(entry => entry.Id != call.Player.Value)
        )
            return Reply.Refuse(409, "as many as possible have played");
        call.Data.Run($"delete from one_words where hour < {board.Hour - HoursKept}");
        call.Data.Run(
            $"""
            insert or ignore into one_words (player, hour, club, start)
            values ({call.Player.Value}, {board.Hour}, {club.Id.Value}, {call.Unix})
            """
        );
        if (!(StartOf(call, club.Id, board.Hour) + TimeLimit > call.Unix))
            return Reply.Refuse(400, "there is one word for an hour");
        return Reply.With(
            new ProtoOneWordGameResponse
            {
                BoardId = IdOf(club.Id, board.Hour),
                Game = SharedBoards.Describe(call, SharedBoards.For(call.Player, board.Position)).ToMessage(),
                Leaderboard = { Rank(call, club.Id, board.Hour, withStarted: true).Select(OneWordMessages.ToMessage) },
            }
        );
    }

    private Reply Play(Call call)
    {
        var sent = call.Question.Read<Word>();
        var hour = sent.BoardId / ClubsPerHour;
        if (Clubs.FindOf(call, call.Player) is not { } club || sent.BoardId != IdOf(club.Id, hour))
            return Reply.Refuse(422, "it is another club's board");
        if (!IsPlayed(call, club.Id, hour, sent))
        {
            if (FindMoment(call, club.Id, hour, sent) is not { } moment)
                return Reply.Refuse(422, "the time is up");
            if (BoardOf(call, club.Id, hour)?.Words.Contains((sent.Text ?? "", sent.Score)) != true)
                return Reply.Refuse(422, "there is no such word");
            Store(call, club.Id, hour, sent, moment);
        }
        return Reply.With(
            new ProtoOneWordMoveResponse
            {
                Leaderboard = { Rank(call, club.Id, hour, withStarted: true).Select(OneWordMessages.ToMessage) },
                Rewards = new() { CoinProducts = { RewardOf(call) } },
            }
        );
    }

    private void Store(Call call, GuildId club, long hour, Word sent, DateTimeOffset moment)
    {
        if (
            call.Data.Number($"select 1 from one_words where club = {club.Value} and hour = {hour} and time > 0")
            is null
        )
            call.Later(EndOf(hour).AddSeconds(InTime.Grace), ResultsTask, new { club = club.Value, hour });
        call.Data.Run(
            $"""
            update one_words set word = {sent.Text!}, score = {sent.Score}, time = {moment.ToUnixTimeSeconds()}
            where player = {call.Player.Value} and hour = {hour}
            """
        );
        Clubs.AddTrophies(call, call.Player, $"one word {hour}", Trophies.RulesOf(call).OneWord, moment);
        if (hour == HourOf(call))
            ClubNews.TellMeta(call, club, new GuildMetaData { GuildOneWord = Describe(call, club) });
    }

    /// <summary>In the talk. Partners alone are no news.</summary>
    private void TellResults(Call call)
    {
        var about = call.Question.ReadObject();
        var club = new GuildId((long)about["club"]!);
        if (Clubs.Find(call, club) is null || Rank(call, club, (long)about["hour"]!) is not [var best, ..] words)
            return;
        call.Feature<Conversations>()
            .Tell(
                call,
                GuildTalk.IdOf(club)!,
                new()
                {
                    Type = new(MessageType.GuildOneWordResult),
                    GuildId = club.Value,
                    Vrid = Accounts.PidOf(new HqxId(best.Id)).Value,
                    OneWordResultsMeta = new() { Leaderboard = [.. words.Take(MostResults)] },
                }
            );
    }

    private GuildMetaOneWord? Describe(Call call, GuildId club)
    {
        var hour = HourOf(call);
        return BoardOf(call, club, hour) is null
            ? null
            : new()
            {
                RolloverTimeInSeconds = (hour + 1) * OneWordBoard.Length,
                MoveTimeLimitInSeconds = TimeLimit,
                MaxLeaderboardSize = Clubs.UsualMembers,
                CurrentLeaderboard = Rank(call, club, hour, withStarted: true),
                PreviousLeaderboard = Rank(call, club, hour - 1),
                Rewards = new() { CoinProducts = [RewardOf(call).ToRecord()] },
            };
    }

    /// <summary>The best word first, and of equal ones that which took less time.</summary>
    private List<GuildsOneWordLeaderboardData> Rank(Call call, GuildId club, long hour, bool withStarted = false) =>
        [
            .. call
                .Data.All(
                    $"select player, word, score, start, time from one_words where club = {club.Value} and hour = {hour}",
                    static row => new GuildsOneWordLeaderboardData
                    {
                        Id = row.GetInt64(0),
                        WordPlayed = row.IsDBNull(1) ? "" : row.GetString(1),
                        Score = row.GetInt32(2),
                        StartTime = row.GetInt64(3),
                        EndTime = row.GetInt64(4),
                    }
                )
                .Where(entry => withStarted || entry.EndTime > 0)
                .Concat(
                    (BoardOf(call, club, hour)?.Partners ?? []).Where(entry =>
                        entry.EndTime <= call.Unix && Clubs.FindMember(call, club, new(entry.Id)) is not null
                    )
                )
                .OrderByDescending(static entry => entry.Score)
                .ThenBy(static entry => entry.EndTime - entry.StartTime)
                .ThenBy(static entry => entry.EndTime),
        ];

    private OneWordBoard? BoardOf(Call call, GuildId club, long hour)
    {
        foreach (var old in _boards.Keys.Where(key => Math.Abs(key.Hour - HourOf(call)) > 1))
            _boards.TryRemove(old, out _);
        var content = call.Options.Content;
        var members = Clubs.MembersOf(call, club).Select(static member => member.Player.Value).ToHashSet();
        var partners = content.Rows<Partner>().Where(partner => members.Contains(partner.Id)).ToList();
        return _boards
            .GetOrAdd((club, hour), key => new(() => OneWordBoard.Make(content, key.Club, key.Hour, partners)))
            .Value;
    }

    private static bool IsPlayed(Call call, GuildId club, long hour, Word sent) =>
        call.Data.Number(
            $"""
            select 1 from one_words
            where player = {call.Player.Value} and hour = {hour} and club = {club.Value}
                and word = {sent.Text ?? ""} and score = {sent.Score}
            """
        )
            is not null;

    /// <returns>When the word was laid; none if that was too late, or the hour's words have been told.</returns>
    private static DateTimeOffset? FindMoment(Call call, GuildId club, long hour, Word sent) =>
        StartOf(call, club, hour) is { } start
        && call.Now < EndOf(hour).AddSeconds(InTime.Grace)
        && InTime.MomentOf(call, sent.Time, start, EndOf(hour)) is var moment
        && moment.ToUnixTimeSeconds() < start + TimeLimit + InTime.Grace
            ? moment
            : null;

    /// <returns>When the player has opened the board; none if he hasn't, or has laid his word.</returns>
    private static long? StartOf(Call call, GuildId club, long hour) =>
        call.Data.Number(
            $"""
            select start from one_words
            where player = {call.Player.Value} and hour = {hour} and club = {club.Value} and time = 0
            """
        );

    private static DateTimeOffset EndOf(long hour) =>
        DateTimeOffset.FromUnixTimeSeconds((hour + 1) * OneWordBoard.Length);

    private static ProtoOneWordRewardsCoinProduct RewardOf(Call call) =>
        new() { ProductIdentifier = Reward, Quantity = Trophies.RulesOf(call).OneWord };

    private static long HourOf(Call call) => call.Unix / OneWordBoard.Length;

    private static long IdOf(GuildId club, long hour) => hour * ClubsPerHour + club.Value;

    /// <param name="Score">Clients send it as text.</param>
    /// <param name="Time">When it was laid: it may arrive later.</param>
    private sealed record Word(
        [property: JsonProperty("board_id")] long BoardId,
        [property: JsonProperty("word")] string? Text,
        int Score,
        [property: JsonProperty("move_timestamp")] long? Time
    );
}
