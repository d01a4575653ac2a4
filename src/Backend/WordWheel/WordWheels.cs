using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;
using Lexaloo.Simulation.WordWheel;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Nine word wheels from Monday to Friday, three more each day. Whoever completes them gets a box.</summary>
internal sealed partial class WordWheels : ChallengeKind, IBackendFeature
{
    private const int Puzzles = 9;
    private const int Days = 5;

    /// <summary>A player needs a second for each move, but for so many.</summary>
    private const int MovesAhead = 10;
    private const string Box = "lxo3_mystery_box_word_wheel";

    private WheelBook? _book;

    public override ChallengeType Type => ChallengeType.CasualGameEvent;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table word_wheels (
                    player integer not null references players on delete cascade,
                    week integer not null,
                    puzzle integer not null,
                    moves text not null,
                    is_complete integer not null,
                    hints integer not null,
                    primary key (player, week, puzzle)
                ) without rowid;
                """,
            """
                create table word_wheel_events (
                    player integer not null references players on delete cascade,
                    week integer not null,
                    flags integer not null default 0,
                    hints integer not null default 1,
                    language integer not null,
                    primary key (player, week)
                ) without rowid;
                """,
            """
                alter table word_wheel_events add column phases integer not null default 0;
                create table more_word_wheels (
                    player integer not null references players on delete cascade,
                    week integer not null,
                    number integer not null,
                    time integer not null,
                    primary key (player, week, number)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.ChallengeKinds.Add(this);
        routes.Hqx.Post("casual_games/record_progress", Record);
        routes.Hqx.Post("casual_games/power_up", SellHint);
        routes.Hqx.Post("casual_games/unlock_bonus_puzzle", GiveMore);
        routes.On<ProductGiven>(Sell);
        routes.On<SceneSeen>(GiveForScene);
    }

    public override IEnumerable<ChallengeResponse> Find(
        Call call,
        HqxId player,
        DateTimeOffset since,
        DateTimeOffset until
    )
    {
        for (var week = GameDay.WeekOf(since); week <= until; week = week.AddDays(7))
        {
            if (week.AddDays(Days) < since || Describe(call, player, week) is not { } challenge)
                continue;
            if (player == call.Player && week <= call.Now && call.Now < week.AddDays(Days))
                OpenedPuzzles.Note(call, NoteOf(week));
            yield return challenge;
        }
    }

    private ChallengeResponse? Describe(Call call, HqxId player, DateTimeOffset week)
    {
        var language = LanguageOf(call, player, week);
        var starts = StartsOf(call, player, week);
        var wheels = WheelsOf(call, week, starts.Count, language);
        if (wheels.Count == 0)
            return null;
        var moves = MovesOf(call, player, week, wheels);
        var done = moves.Count(static one => one.Key <= Puzzles && one.Value.IsComplete);
        var data = new WordWheelGameData
        {
            Flags = FindEvent(call, player, week)?.Flags ?? WordWheelFlags.None,
            Puzzles =
            [
                .. wheels.Select(
                    (wheel, i) =>
                        new WordWheelPuzzleData
                        {
                            Id = IdOf(week) * 100L + i,
                            Number = i + 1,
                            Locale = language.GetEnumStringValue(),
                            LockUntil = $"{starts[i].Time.ToUnixTimeSeconds()}",
                            PaidToUnlock = starts[i].IsPaid,
                            Moves = moves.TryGetValue(i + 1, out var played) ? played.Moves : null,
                            Board = new()
                            {
                                Difficulty = Rules(call).DifficultyOf(i),
                                Width = wheel.Width,
                                Height = wheel.Height,
                                WordObjs =
                                [
                                    .. wheel.Words.Select(static one => new JArray(
                                        one.Word,
                                        one.X,
                                        one.Y,
                                        one.IsAcross ? 1 : 0
                                    )),
                                ],
                            },
                        }
                ),
            ],
        };
        return new ChallengeResponse
        {
            Id = IdOf(week),
            Type = new(Type),
            StartedAtTimestamp = week.ToUnixTimeSeconds(),
            EndedAtTimestamp = week.AddDays(Days).ToUnixTimeSeconds(),
            Badge = Badges.Find(call, Badges.WeekOfWordWheels),
            Progress =
            [
                new ChallengeProgress
                {
                    Type = new(ChallengeGoalType.CasualGames),
                    Progress = done,
                    GoalValue = Puzzles,
                    Completed = done >= Puzzles,
                    GameData = JObject.FromObject(data),
                },
            ],
        };
    }

    /// <summary>Of what a client sends only the moves count, and of two versions of a puzzle the one with more of them.</summary>
    private Reply Record(Call call)
    {
        var sent = call.Question.Read<Progress>();
        var (_, week) = Read(sent.ChallengeId);
        if (OpenedOn(call, week) is not { } opened)
            return Reply.Refuse(422, "nobody has seen it");
        if (
            sent.ChallengeId != IdOf(GameDay.WeekOf(week))
            || week > call.Now
            || !InTime.Counts(call, opened, week.AddDays(Days))
        )
            return Reply.Refuse(422, "it is over");
        var language = LanguageOf(call, call.Player, week);
        var starts = StartsOf(call, call.Player, week);
        var wheels = WheelsOf(call, week, starts.Count, language);
        var known = MovesOf(call, call.Player, week, wheels);
        var hints =
            (FindEvent(call, call.Player, week)?.Hints ?? 1)
            + CountHintsLeft(call, week)
            - known.Values.Sum(static one => one.Hints);
        var completeBefore = known.Count(static one => one.Key <= Puzzles && one.Value.IsComplete);
        Begin(call, week, language, sent.GameData?.Flags ?? 0);
        List<DateTimeOffset> solved = [];
        foreach (var puzzle in sent.GameData?.Puzzles ?? [])
        {
            var before = known.GetValueOrDefault(puzzle.Number);
            if (
                puzzle.Number < 1
                || puzzle.Number > wheels.Count
                || starts[puzzle.Number - 1].Time > call.Now
                || before is { IsComplete: true }
                || (puzzle.Moves?.Count ?? 0) <= (before?.Moves.Count ?? 0)
            )
                continue;
            hints += before?.Hints ?? 0;
            var played = Replay(puzzle.Moves, wheels[puzzle.Number - 1], WordsOf(call, language, before?.Moves), hints);
            hints -= played.Hints;
            if (played.IsComplete)
                solved.Add(
                    InTime.MomentOf(
                        call,
                        puzzle.SolvedAt,
                        Math.Max(opened, starts[puzzle.Number - 1].Time.ToUnixTimeSeconds()),
                        week.AddDays(Days)
                    )
                );
            Keep(call, week, puzzle.Number, played);
            known[puzzle.Number] = played;
        }
        if (opened + known.Values.Sum(static one => one.Moves.Count) > call.Unix + MovesAhead)
            return Reply.Refuse(422, "nobody is as quick");
        foreach (var day in solved.GroupBy(GameDay.Of))
            call.Tell(new PuzzleSolved(call.Player, day.First(), day.Count()));
        return Tell(call, week, completeBefore);
    }

    /// <summary>Those that were paid for in earlier weeks and came too late there. The gift of a week goes with it.</summary>
    private static int CountHintsLeft(Call call, DateTimeOffset week) =>
        (int)(
            call.Data.Number(
                $"""
                select sum(min(hints - 1, hints - used)) from (
                    select hints, (
                        select ifnull(sum(wheels.hints), 0) from word_wheels as wheels
                        where wheels.player = events.player and wheels.week = events.week
                    ) as used
                    from word_wheel_events as events
                    where player = {call.Player.Value} and week < {week.ToUnixTimeSeconds()}
                )
                """
            ) ?? 0
        );

    /// <param name="hints">How many letters the player may have that no word has earned.</param>
    private static Played Replay(JArray? moves, Wheel wheel, Func<string, bool> isWord, int hints)
    {
        var used = 0;
        var state = StateOf(wheel, isWord);
        var counted = state.Replay(moves, () => used < hints && ++used > 0);
        return new(counted, state.IsComplete, used);
    }

    private static void Keep(Call call, DateTimeOffset week, int puzzle, Played played) =>
        call.Data.Run(
            $"""
            insert into word_wheels values (
                {call.Player.Value}, {week.ToUnixTimeSeconds()}, {puzzle}, {played.Moves.ToString(Formatting.None)},
                {played.IsComplete}, {played.Hints}
            )
            on conflict do update set
                moves = excluded.moves, is_complete = excluded.is_complete, hints = excluded.hints
            """
        );

    private Reply Tell(Call call, DateTimeOffset week, int before)
    {
        var challenge = Describe(call, call.Player, week)!;
        var goal = challenge.Progress![0];
        var isReached = goal.Completed && before < Puzzles;
        if (isReached)
        {
            Badges.Award(call, call.Player, Badges.WeekOfWordWheels);
            call.Feature<Wallet>()
                .AddClaimable(
                    call,
                    call.Player,
                    Box,
                    $"word wheels {challenge.Id}",
                    new ClaimableInventoryItemData
                    {
                        ClaimType = new(default, $"CasualGamesChallenge::{challenge.Id}"),
                        GrantedFromChallengeId = challenge.Id,
                    }
                );
        }
        var challenges = call.Feature<Challenges>();
        if (goal.Progress > before)
            challenges.TellProgress(call, call.Player, challenge, isReached ? [goal] : [], isReached);
        else
            challenges.TellElsewhere(call, challenge);
        return Reply.With(new ChallengesResponse { Challenges = [challenge] });
    }

    /// <summary>The first of an event is a gift, and needs no request.</summary>
    private Reply SellHint(Call call)
    {
        if (FindWeek(call, call.Question.QueryNumber("challenge_id") ?? 0) is not { } week)
            return Reply.Refuse(422);
        var wallet = call.Feature<Wallet>();
        if (
            !wallet.Take(
                call,
                call.Player,
                Wallet.Coins,
                Rules(call).HintCost,
                Wallet.SourceOf(call, "word wheel hint")
            )
        )
            return Reply.Refuse(422);
        Begin(call, week, LanguageOf(call, call.Player, week), 0);
        call.Data.Run(
            $"update word_wheel_events set hints = hints + 1 where player = {call.Player.Value} and week = {week.ToUnixTimeSeconds()}"
        );
        return Reply.With(
            new CasualGamesUsePowerupResponse { CoinBalance = wallet.Count(call, call.Player, Wallet.Coins) }
        );
    }

    /// <summary>The language stays, whatever the player chooses meanwhile.</summary>
    private static void Begin(Call call, DateTimeOffset week, LocaleCode language, WordWheelFlags flags) =>
        call.Data.Run(
            $"""
            insert into word_wheel_events (player, week, flags, language)
                values ({call.Player.Value}, {week.ToUnixTimeSeconds()}, {(int)flags}, {(int)language})
            on conflict do update set flags = flags | excluded.flags
            """
        );

    private Dictionary<int, Played> MovesOf(Call call, HqxId player, DateTimeOffset week) =>
        call
            .Data.All(
                $"select puzzle, moves, is_complete, hints from word_wheels where player = {player.Value} and week = {week.ToUnixTimeSeconds()}",
                static row =>
                    (
                        Puzzle: row.GetInt32(0),
                        new Played(JArray.Parse(row.GetString(1)), row.GetBoolean(2), row.GetInt32(3))
                    )
            )
            .ToDictionary(static row => row.Puzzle, static row => row.Item2);

    private Dictionary<int, Played> MovesOf(
        Call call,
        HqxId player,
        DateTimeOffset week,
        IReadOnlyList<Wheel> wheels
    ) =>
        MovesOf(call, player, week)
            .Where(one => one.Key <= wheels.Count)
            .ToDictionary(static one => one.Key, one => Adapt(one.Value, wheels[one.Key - 1]));

    /// <summary>
    /// Another version may have had another wheel there: in 2026 none were kept, and one that this version can't read is made
    /// anew. Whoever had completed the old one has completed it too; whoever had only begun begins anew, and has his hints
    /// again.
    /// </summary>
    private static Played Adapt(Played played, Wheel wheel)
    {
        var state = StateOf(wheel, static _ => true);
        var fitting = state.Replay(played.Moves, static () => true);
        if ((fitting.Count, state.IsComplete) == (played.Moves.Count, played.IsComplete))
            return played;
        return played.IsComplete
            ? played with
            {
                Moves = new JArray(wheel.Words.Select(static word => word.Word)),
            }
            : new Played([], IsComplete: false, Hints: 0);
    }

    private static WordWheelState StateOf(Wheel wheel, Func<string, bool> isWord) =>
        new([.. wheel.Words.Select(static one => new WheelPlacement(one.Word, one.X, one.Y, one.IsAcross))], isWord);

    /// <param name="played">Words that have counted still do, whatever has become of the list.</param>
    private static Func<string, bool> WordsOf(Call call, LocaleCode language, JArray? played)
    {
        call.Options.Content.LoadWords(language);
        var words = LocDictionaryCache.GetInstance(language);
        var counted = (played ?? []).OfType<JValue>().Select(static word => (string?)word).ToHashSet();
        return text =>
        {
            if (counted.Contains(text))
                return true;
            if (words is null)
                return false;
            var word = new LocWord(words.GetLocLanguage());
            word.InitFromText(text);
            return word.Indexes is not null && words.HasIndexedWord(word);
        };
    }

    private IReadOnlyList<Wheel> WheelsOf(Call call, DateTimeOffset week, int count, LocaleCode language) =>
        [
            .. (_book ??= new(call.Options.Content))
                .Of(
                    (int)(week.ToUnixTimeSeconds() / (7 * 24 * 3600)),
                    Puzzles,
                    count - Puzzles,
                    Rules(call).PuzzlesPerSet,
                    language
                )
                .Select(
                    (wheel, i) => KeptPuzzles.Keep(call, $"{NoteOf(week)} {language} {i}", week.AddDays(Days), wheel)
                ),
        ];

    private static long? OpenedOn(Call call, DateTimeOffset week) =>
        OpenedPuzzles.TimeOf(call, NoteOf(week), DateOnly.FromDateTime(week.UtcDateTime));

    private static string NoteOf(DateTimeOffset week) => $"word wheels {week:yyyyMMdd}";

    private DateTimeOffset? FindWeek(Call call, long challenge)
    {
        var week = GameDay.WeekOf(call.Now);
        return challenge == IdOf(week) && call.Now < week.AddDays(Days) ? week : null;
    }

    private static LocaleCode LanguageOf(Call call, HqxId player, DateTimeOffset week) =>
        FindEvent(call, player, week)?.Language ?? call.Feature<Players>().LanguageOf(call, player);

    /// <returns>None before the player has begun.</returns>
    private static Event? FindEvent(Call call, HqxId player, DateTimeOffset week) =>
        call
            .Data.All(
                $"select flags, hints, language from word_wheel_events where player = {player.Value} and week = {week.ToUnixTimeSeconds()}",
                static row => new Event((WordWheelFlags)row.GetInt32(0), row.GetInt32(1), (LocaleCode)row.GetInt32(2))
            )
            .SingleOrDefault();

    /// <param name="ChallengeId">Names the event.</param>
    private sealed record Progress(
        [property: JsonProperty("challenge_id")] long ChallengeId,
        [property: JsonProperty("game_data")] WordWheelGameData? GameData
    );

    /// <param name="Hints">How many he has, used or not.</param>
    private sealed record Event(WordWheelFlags Flags, int Hints, LocaleCode Language);

    /// <param name="Hints">Letters that no word has earned.</param>
    private sealed record Played(JArray Moves, bool IsComplete, int Hints);
}
