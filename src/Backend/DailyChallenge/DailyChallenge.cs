using System.Collections.Concurrent;
using System.Globalization;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>One word on each of the day's boards. Who makes enough points by them gets a box.</summary>
internal sealed class DailyChallenge : ChallengeKind, IBackendFeature
{
    private const int Target = 120;
    private const string Box = "lxo3_mystery_box_daily_challenge";
    private const string DayFormat = "yyyyMMdd";

    private readonly ConcurrentDictionary<(DateTimeOffset, LocaleCode), Lazy<IReadOnlyList<StoredGame>>> _boards = [];

    public override ChallengeType Type => ChallengeType.DailyChallenge;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table daily_words (
                    player integer not null references players on delete cascade,
                    day integer not null,
                    board integer not null,
                    points integer not null,
                    primary key (player, day, board)
                ) without rowid;
                """,
            """
                create table daily_scenes (
                    player integer not null references players on delete cascade,
                    day integer not null,
                    primary key (player, day)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.ChallengeKinds.Add(this);
        routes.Hqx.Get("daily_challenges/game", call =>
            MakeFirst(call, GameDay.Of(call.Now), call.Feature<Players>().LanguageOf(call, call.Player))
            ?? Reply.With(Show(call))
        );
        routes.Hqx.Post("daily_challenges/move", Post);
        routes.On<SceneSeen>(
            static (call, seen) =>
            {
                if (seen.Surface == WatchToEarnSurfacingPoint.DailyChallenge)
                    call.Data.Run(
                        $"""
                        insert or ignore into daily_scenes
                            values ({seen.Player.Value}, {GameDay.Of(call.Now).ToUnixTimeSeconds()})
                        """
                    );
            }
        );
    }

    public override IEnumerable<ChallengeResponse> Find(
        Call call,
        HqxId player,
        DateTimeOffset since,
        DateTimeOffset until
    )
    {
        if (SharedBoards.FindMiddling(call.Options.Content) == null)
            yield break;
        // Whoever learns of the challenge asks for its boards next.
        if (GameDay.Of(call.Now) is var today && today <= until)
            Prepare(call, today, call.Feature<Players>().LanguageOf(call, player));
        for (var day = GameDay.Of(since); day <= until; day = day.AddDays(1))
            yield return Describe(call, player, day);
    }

    /// <summary>On the boards of some days.</summary>
    public static int CountPoints(Call call, HqxId player, long since, long until) =>
        (int)(
            call.Data.Number(
                $"""
                select sum(points) from daily_words
                where player = {player.Value} and day >= {since} and day < {until}
                """
            ) ?? 0
        );

    private ChallengeResponse Describe(Call call, HqxId player, DateTimeOffset day)
    {
        var points = PointsOf(call, player, day);
        return new ChallengeResponse
        {
            Id = IdOf(day),
            Type = new(Type),
            StartedAtTimestamp = day.ToUnixTimeSeconds(),
            EndedAtTimestamp = day.AddDays(1).ToUnixTimeSeconds(),
            Progress =
            [
                new ChallengeProgress
                {
                    Type = new(ChallengeGoalType.DailyBoardGoal),
                    Progress = points,
                    GoalValue = Target,
                    Completed = points >= Target,
                },
            ],
        };
    }

    /// <summary>All boards at once: a slow line never looks like the end of the day.</summary>
    private DailyChallengesGameResponse Show(Call call)
    {
        var day = GameDay.Of(call.Now);
        var language = call.Feature<Players>().LanguageOf(call, call.Player);
        var played = PlayedOn(call, day);
        var boards = Find(call, day, language);
        OpenedPuzzles.Note(call, NoteOf(day));
        var left = Enumerable.Range(0, Math.Min(boards.Count, CountBoards(call, day))).Except(played).ToList();
        return new DailyChallengesGameResponse
        {
            Games = left.ToDictionary(
                number => IdOf(day, language, number),
                number => SharedBoards.Describe(call, SharedBoards.For(call.Player, boards[number]))
            ),
            ChallengeBoardIndex = played.Count,
            BoardsRemainingBeforeAd = left.Count,
            Status = StatusAt(left.Count),
        };
    }

    private Reply Post(Call call)
    {
        if (
            call.Question.Read<Words>().Games is not { Count: 1 } games
            || games.Single() is not (var id, { Move: { } move })
            || Read(id) is not var (day, language, number)
            || number >= CountBoards(call, day)
        )
            return Reply.Refuse(400);
        var opened = OpenedPuzzles.TimeOf(call, NoteOf(day), DateOnly.FromDateTime(day.UtcDateTime));
        if (day > GameDay.Of(call.Now) || !InTime.Counts(call, opened, day.AddDays(1)))
            return Reply.Refuse(422, "its day is over");
        if (MakeFirst(call, day, language) is { } later)
            return later;
        if (Find(call, day, language) is not { Count: > 0 } boards)
            return Reply.Refuse(422, "there are no boards");
        var played = PlayedOn(call, day);
        // Who sends a word again has missed the answer.
        if (!played.Contains(number))
        {
            var board = SharedBoards.For(call.Player, boards[number]);
            if (Play(call, board, move) is { } reason)
                return Reply.Refuse(422, reason);
            call.Data.Run(
                $"insert into daily_words values ({call.Player.Value}, {day.ToUnixTimeSeconds()}, {number}, {move.Points})"
            );
            played.Add(number);
            Progress(call, day, move.Points);
            call.Tell(new DailyWordPlayed(call.Player, day));
        }
        var left = CountBoards(call, day) - played.Count;
        return Reply.With(
            new DailyChallengeMoveResponse
            {
                LocaleCode = language.WrapStringEnum(),
                Challenge = call.Feature<Challenges>().Find(call, call.Player, IdOf(day)),
                Status = StatusAt(left),
                BoardsRemainingBeforeAd = left,
                Games = [],
            }
        );
    }

    /// <returns>What is wrong; null when the word counts.</returns>
    private static string? Play(Call call, StoredGame board, DailyChallengeMoveCreateParams sent)
    {
        var move = new MoveData
        {
            UserId = call.Player,
            MoveIndex = board.Moves.Count,
            FromX = sent.FromX,
            FromY = sent.FromY,
            ToX = sent.ToX,
            ToY = sent.ToY,
            Text = sent.Text,
            Points = sent.Points,
            BoardChecksum = sent.BoardChecksum,
            Words = sent.Words,
        };
        return sent.FromX < 0 || move.IsPass
            ? "it is no word"
            : Referee.Of(call.Options.Content, board, call.Player).Play(move, out _);
    }

    private void Progress(Call call, DateTimeOffset day, int points)
    {
        var challenge = Describe(call, call.Player, day);
        var goal = challenge.Progress![0];
        var isReached = goal.Completed && goal.Progress - points < goal.GoalValue;
        if (isReached)
        {
            Badges.Award(call, call.Player, Badges.DailyBox);
            call.Feature<Wallet>()
                .AddClaimable(
                    call,
                    call.Player,
                    Box,
                    $"daily challenge {challenge.Id}",
                    new ClaimableInventoryItemData
                    {
                        ClaimType = new(ClaimType.DailyBoardChallenge),
                        GrantedFromChallengeId = challenge.Id,
                    }
                );
        }
        call.Feature<Challenges>().TellProgress(call, call.Player, challenge, isReached ? [goal] : [], isReached);
    }

    /// <summary>Others are answered while the boards of the day are made.</summary>
    /// <returns>None when they are there.</returns>
    private Reply? MakeFirst(Call call, DateTimeOffset day, LocaleCode language)
    {
        var boards = BoardsOf(call, day, language);
        return boards.IsValueCreated ? null : Reply.After(() => _ = boards.Value);
    }

    private void Prepare(Call call, DateTimeOffset day, LocaleCode language)
    {
        if (_boards.ContainsKey((day, language)))
            return;
        var boards = BoardsOf(call, day, language);
        call.Aside(() => boards.Value, static (_, _) => Reply.Done);
    }

    private IReadOnlyList<StoredGame> Find(Call call, DateTimeOffset day, LocaleCode language) =>
        [
            .. BoardsOf(call, day, language)
                .Value.Select(
                    (board, i) => SharedBoards.Keep(call, $"{NoteOf(day)} {language} {i}", day.AddDays(1), board)
                ),
        ];

    private Lazy<IReadOnlyList<StoredGame>> BoardsOf(Call call, DateTimeOffset day, LocaleCode language)
    {
        foreach (var old in _boards.Keys.Where(key => key.Item1 != day && key.Item1 != GameDay.Of(call.Now)))
            _boards.TryRemove(old, out _);
        var content = call.Options.Content;
        return _boards.GetOrAdd((day, language), _ => new(() => DailyBoards.Make(content, day, language)));
    }

    private static StringEnum<DailyChallengeStatusCode> StatusAt(int boardsLeft) =>
        new(boardsLeft == 0 ? DailyChallengeStatusCode.LimitReached : DailyChallengeStatusCode.Status);

    private static int CountBoards(Call call, DateTimeOffset day) =>
        call.Data.Number(
            $"select 1 from daily_scenes where player = {call.Player.Value} and day = {day.ToUnixTimeSeconds()}"
        )
            is null
            ? DailyBoards.PerDay
            : DailyBoards.PerDay + DailyBoards.CountPerScene(call.Options.Content);

    private static HashSet<int> PlayedOn(Call call, DateTimeOffset day) =>
        [
            .. call.Data.All(
                $"select board from daily_words where player = {call.Player.Value} and day = {day.ToUnixTimeSeconds()}",
                static row => row.GetInt32(0)
            ),
        ];

    private static int PointsOf(Call call, HqxId player, DateTimeOffset day) =>
        (int)(
            call.Data.Number(
                $"select sum(points) from daily_words where player = {player.Value} and day = {day.ToUnixTimeSeconds()}"
            ) ?? 0
        );

    /// <summary>By the ids of their boards.</summary>
    private sealed record Words(Dictionary<string, Word>? Games);

    private sealed record Word(DailyChallengeMoveCreateParams? Move);

    private static string NoteOf(DateTimeOffset day) => $"daily boards {Format(day)}";

    private static string Format(DateTimeOffset day) => day.ToString(DayFormat, CultureInfo.InvariantCulture);

    private static string IdOf(DateTimeOffset day, LocaleCode language, int number) =>
        $"{Format(day)}_{language.GetEnumStringValue()}_{number}";

    private static (DateTimeOffset Day, LocaleCode Language, int Number)? Read(string id) =>
        id.Split('_') is [var date, var code, var digits]
        && DateTimeOffset.TryParseExact(
            date,
            DayFormat,
            CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal,
            out var day
        )
        && StringEnumExtensions.TryParseStringEnum<LocaleCode>(code, out var language)
        && int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            ? (GameDay.Of(day.AddHours(12)), language, number)
            : null;
}
