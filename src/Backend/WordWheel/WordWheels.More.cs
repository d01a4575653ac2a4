using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

// Wheels before their time, and beyond the event's own ones.
internal sealed partial class WordWheels
{
    /// <summary>By so much the player's clock may differ.</summary>
    private static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(1);

    private const string NextWheels = "word_wheel_next";
    private const string MoreWheels = "word_wheel_more";

    private WheelRules? _rules;

    private WheelRules Rules(Call call) => _rules ??= new(call.Options.Content);

    /// <summary>Of each wheel. Who has paid for some has the others sooner too.</summary>
    private List<Start> StartsOf(Call call, HqxId player, DateTimeOffset week)
    {
        var (rules, unix) = (Rules(call), week.ToUnixTimeSeconds());
        var paid = call.Data.Number(
            $"select phases from word_wheel_events where player = {player.Value} and week = {unix}"
        ) ?? 0;
        return
        [
            .. Enumerable
                .Range(0, Puzzles)
                .Select(puzzle => puzzle / rules.PuzzlesPerPhase)
                .Select(phase => new Start(week + rules.Phase * Math.Max(0, phase - paid), phase > 0 && phase <= paid)),
            .. call
                .Data.All(
                    $"select time from more_word_wheels where player = {player.Value} and week = {unix} order by number",
                    static row => new Start(DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(0)), IsPaid: false)
                )
                .SelectMany(set => Enumerable.Repeat(set, rules.PuzzlesPerSet)),
        ];
    }

    /// <summary>Whoever has something to play keeps his coins.</summary>
    private void Sell(Call call, ProductGiven given)
    {
        if (given.Line.ProductIdentifier is not (NextWheels or MoreWheels))
            return;
        given.IsKept = true;
        var week = GameDay.WeekOf(call.Now);
        if (call.Now >= week.AddDays(Days) || FindState(call, week) is not { HasOpen: false } state)
            throw new BadHttpRequestException("There is a wheel to play.");
        if (state.HasLocked != (given.Line.ProductIdentifier == NextWheels))
            throw new BadHttpRequestException("There are no such wheels.");
        Open(call, week, state);
    }

    /// <summary>
    /// A scene opens the next wheels too, however late it is told: those of the next event when there is none now.
    /// </summary>
    private void GiveForScene(Call call, SceneSeen seen)
    {
        if (seen.Surface != WatchToEarnSurfacingPoint.CasualGameEvent)
            return;
        var week = GameDay.WeekOf(call.Now);
        if (call.Now >= week.AddDays(Days))
            week = week.AddDays(7);
        Open(call, week, FindState(call, week));
    }

    private void Open(Call call, DateTimeOffset week, State state)
    {
        if (!state.HasLocked)
            AddMore(call, week);
        else
        {
            Begin(call, week, LanguageOf(call, call.Player, week), 0);
            call.Data.Run(
                $"update word_wheel_events set phases = phases + 1 where player = {call.Player.Value} and week = {week.ToUnixTimeSeconds()}"
            );
        }
        if (Describe(call, call.Player, week) is { } now)
            call.Feature<Challenges>().TellElsewhere(call, now);
    }

    /// <summary>Some time after the last ones came, more cost nothing.</summary>
    private Reply GiveMore(Call call)
    {
        var asked = call.Question.Read<MoreAsked>();
        if (
            FindWeek(call, asked.ChallengeId) is not { } week
            || FindState(call, week) is not { HasOpen: false, HasLocked: false } state
            || state.Last + Rules(call).Phase > call.Now + Tolerance
        )
            return Reply.Refuse(422, "it isn't time yet");
        var before = StartsOf(call, call.Player, week).Count;
        AddMore(call, week);
        var now = Describe(call, call.Player, week)!;
        call.Feature<Challenges>().TellElsewhere(call, now);
        var all = now.Progress![0].GameData!.ToObject<WordWheelGameData>()!;
        return Reply.With(new WordWheelGameData { Puzzles = [.. all.Puzzles.Skip(before)] });
    }

    private static void AddMore(Call call, DateTimeOffset week)
    {
        var (player, unix, now) = (
            call.Player.Value,
            week.ToUnixTimeSeconds(),
            (call.Now - Tolerance).ToUnixTimeSeconds()
        );
        call.Data.Run(
            $"""
            insert into more_word_wheels
                select {player}, {unix}, count(*), {now} from more_word_wheels where player = {player} and week = {unix}
            """
        );
    }

    private State FindState(Call call, DateTimeOffset week)
    {
        var starts = StartsOf(call, call.Player, week);
        var moves = MovesOf(call, call.Player, week);
        return new(
            starts
                .Index()
                .Any(one =>
                    one.Item.Time <= call.Now && moves.GetValueOrDefault(one.Index + 1) is not { IsComplete: true }
                ),
            starts.Exists(one => one.Time > call.Now),
            starts.Max(static one => one.Time)
        );
    }

    private sealed record Start(DateTimeOffset Time, bool IsPaid);

    /// <param name="HasOpen">There is a wheel to play.</param>
    /// <param name="HasLocked">Some come later.</param>
    /// <param name="Last">When the last ones came.</param>
    private sealed record State(bool HasOpen, bool HasLocked, DateTimeOffset Last);

    private sealed record MoreAsked([property: JsonProperty("challenge_id")] long ChallengeId);
}
