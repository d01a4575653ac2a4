/*
 * Builds what clients see of a sequence and its ladders, and the board and opponent settings that
 * games use. SequenceOf describes a whole sequence with one progress entry for each ladder;
 * LadderOf describes one ladder and calls GoalOf for each opponent in it. Both read the player's
 * standing through SoloAttempts, which is asked by the place in the whole sequence, not in a
 * ladder. SoloGame takes BoardOf and GameOf from here when a game begins, so a change to them
 * alters both what is shown and what is played.
 */
using System.Text;
using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>The sequences and ladders as clients get them, with how far the player has got.</summary>
internal static class SoloShown
{
    /// <summary>By so many points a word does an opponent ease up for each lost game.</summary>
    private const int EaseOfLoss = 2;

    /// <summary>Whose best words bring less than this finds none to play.</summary>
    private const int LeastPoints = 4;

    public static ChallengeResponse SequenceOf(Call call, HqxId player, SoloSequence sequence)
    {
        var attempts = new SoloAttempts(call, player, sequence.Id);
        var solo = call.Feature<SoloChallenges>();
        var rules = solo.Rules(call);
        var language = call.Feature<Players>().LanguageOf(call, player);
        // Opponents may share a board, and ToDictionary below throws on a key it already has, so
        // each board is kept once.
        var boards = sequence.Theme.Opponents.DistinctBy(static opponent => opponent.Board);
        // A ladder counts as done when its last opponent is beaten: were ladders 5 long, the
        // ladder at index 1 would ask for place (1 + 1) * 5 - 1 = 9. That one place is enough
        // because SoloGame opens no opponent until the one before is beaten. Prizes are keyed by
        // their stars, so two with the same number would throw. The badge for stars goes only with
        // a prize that asks for all stars of the sequence.
        return new ChallengeResponse
        {
            Id = sequence.Id,
            Name = call.Text($"solo_{sequence.Theme.Id}"),
            Type = new(ChallengeType.SoloSeriesSequence),
            StartedAtTimestamp = sequence.Start.ToUnixTimeSeconds(),
            EndedAtTimestamp = sequence.End.ToUnixTimeSeconds(),
            Badge = sequence.HasBadge ? BadgeOf(call, player, sequence, Badges.SoloOpponents) : null,
            Progress =
            [
                .. sequence.Ladders.Select(
                    (ladder, index) =>
                        ToProgress(
                            index,
                            ChallengeGoalType.SoloSeriesTierCompletion,
                            attempts.HasBeaten((index + 1) * SoloTheme.LadderLength - 1),
                            $"{ladder}"
                        )
                ),
            ],
            StreakBonusCount = attempts.WinsInRow,
            SoloChallengeStreakRevampData = rules.StreakLevelsAfter(attempts.WinsInRow),
            W2eDesperateBuyConfig = rules.SceneLimits,
            NextW2eDesperateBuyTime = solo.ScenesPayFrom(call, player).ToUnixTimeSeconds(),
            IntervalRewards = sequence.Theme.Prizes.ToDictionary(
                static prize => $"{prize.Stars}",
                prize => new ChallengeIntervalReward
                {
                    Id = prize.Package,
                    Type = "package",
                    Badge = prize.Stars == sequence.Stars ? BadgeOf(call, player, sequence, Badges.SoloStars) : null,
                }
            ),
            TileBags = SoloTileBag.Of(call, sequence.Theme.MoreBlanks, language) is { } bag
                ? new() { [language.GetEnumStringValue()] = bag }
                : null,
            ChallengeConfigData = ToText(
                new SoloChallengeConfigData
                {
                    Config = new()
                    {
                        BotId = (int)SoloChallenges.OpponentOf(call).Value,
                        SequenceType = sequence.Theme.IsFlash
                            ? SoloChallengeSequenceTypes.Flash
                            : SoloChallengeSequenceTypes.MiniLadders,
                        ThemeKey = $"solo_{sequence.Theme.Id}",
                        CustomGameboardData = boards.ToDictionary(
                            static opponent => opponent.Board,
                            opponent => new SoloChallengeGameboardData { Layout = BoardOf(call, opponent) }
                        ),
                    },
                }
            ),
        };
    }

    /// <param name="ladder">From 0.</param>
    public static ChallengeResponse LadderOf(Call call, HqxId player, SoloSequence sequence, int ladder)
    {
        var attempts = new SoloAttempts(call, player, sequence.Id);
        return new ChallengeResponse
        {
            Id = sequence.Ladders[ladder],
            Type = new(ChallengeType.SoloSeries),
            StartedAtTimestamp = sequence.Start.ToUnixTimeSeconds(),
            EndedAtTimestamp = sequence.End.ToUnixTimeSeconds(),
            Progress =
            [
                .. Enumerable
                    .Range(0, SoloTheme.LadderLength)
                    .Select(index =>
                        GoalOf(call, player, sequence, attempts, index, ladder * SoloTheme.LadderLength + index)
                    ),
            ],
            ChallengeConfigData = "{}",
        };
    }

    public static int[][] BoardOf(Call call, SoloOpponent opponent) => Find(call, opponent.Board).ToLayout();

    /// <summary>What its squares need in a game.</summary>
    public static IEnumerable<GameRuleData> RulesOf(Call call, string board) =>
        Find(call, board).HasBlockedSquares ? [new() { CustomBoardBlockerRule = new() }] : [];

    /// <summary>What a game needs to know of the opponent.</summary>
    public static SoloChallengeGameConfigData GameOf(SoloRules rules, SoloOpponent opponent, HqxId? id = null) =>
        new()
        {
            BotId = id,
            ClientAuthoritative = true,
            ServerBot = true,
            RangeMidpoint = opponent.Points,
            RangeWidth = opponent.Range,
            // Else it would always play the highest score of its range.
            WordLengthWeight = 1,
            // Not each hand has a word so small.
            AllowSwap = true,
            DifficultyAdjustments = new()
            {
                ForRetries = new()
                {
                    Attempts = 1,
                    Adjustment = -EaseOfLoss,
                    MaximumAdjustment = -Math.Max(opponent.Points + opponent.Range / 2 - LeastPoints, 0),
                },
            },
            EnergyCost = rules.PriceOf(opponent),
            CustomGameboardName = opponent.Board,
        };

    /// <summary>
    /// Single throws when no row or more than one has this id, so a theme that names a board the
    /// content lacks breaks both the lists and the start of a game.
    /// </summary>
    private static SoloBoard Find(Call call, string board) =>
        call.Options.Content.Rows<SoloBoard>().Single(row => row.Id == board);

    /// <summary>
    /// Index is the place in the ladder and goal the place in the sequence, and the two must fit:
    /// were ladders 5 long, index 4 of the third would go with goal 14. Opponents are read by goal,
    /// so a theme with fewer of them than its ladders have places throws here.
    /// </summary>
    private static ChallengeProgress GoalOf(
        Call call,
        HqxId player,
        SoloSequence sequence,
        SoloAttempts attempts,
        int index,
        int goal
    )
    {
        var opponent = sequence.Theme.Opponents[goal];
        var progress = ToProgress(index, ChallengeGoalType.DefeatSoloSeriesBot, attempts.HasBeaten(goal));
        progress.StarThresholds = [.. opponent.Stars];
        progress.W2eBotAttemptsLostCount = attempts.CountLost(goal);
        progress.W2eDesperateBuyUsedCount = attempts.CountScenes(goal);
        // No id is passed, so BotId stays null here; SequenceOf sends it once for all. GameOf also
        // limits how far retries ease the opponent: 20 points with a range of 10 give 20 + 10 / 2
        // - 4 = 21, which brings the top of the range from 25 down to 4. Where that top is 4 or
        // less already, the limit is 0 and nothing eases.
        progress.GoalConfigData = ToText(
            new SoloChallengeGoalConfigData
            {
                DisplayedDifficulty = index + 1,
                BotIndex = goal,
                Config = GameOf(call.Feature<SoloChallenges>().Rules(call), opponent),
            }
        );
        if (index == SoloTheme.LadderLength - 1)
            progress.Rewards = new() { Claimables = [new() { Id = sequence.Theme.LadderPrize }] };
        // Has to follow the step above, which creates Rewards only for the last opponent of a
        // ladder. The last of the sequence must be such a one too, so a theme with a badge needs a
        // number of opponents that is a multiple of LadderLength; otherwise Rewards is null here.
        if (
            sequence.HasBadge
            && goal == sequence.Theme.Opponents.Length - 1
            && BadgeOf(call, player, sequence, Badges.SoloOpponents) is { } badge
        )
            progress.Rewards!.Badges = [badge];
        // Without a last game AttemptMeta stays unset. The scores are those of the last game,
        // while the stars are asked for by goal. The record goes through ToText before it is
        // parsed, so that BackendJson decides its form and not Newtonsoft's own conversion.
        if (attempts.LastOf(goal) is { } last)
            progress.AttemptMeta = JObject.Parse(
                ToText(
                    new SoloChallengeGoalAttemptMetadata
                    {
                        GameId = last.Game,
                        Scores = new()
                        {
                            [$"{player}"] = last.Score,
                            [$"{SoloChallenges.OpponentOf(call)}"] = last.OtherScore,
                        },
                        Stars = attempts.StarsOf(goal),
                    }
                )
            );
        return progress;
    }

    /// <returns>None when the player has it from an earlier one.</returns>
    private static Badge? BadgeOf(Call call, HqxId player, SoloSequence sequence, int badge) =>
        Badges.TimeOf(call, player, badge) < sequence.Start.ToUnixTimeSeconds() ? null : Badges.Find(call, badge);

    /// <summary>
    /// Ladders and opponents alike are either reached or not, so the goal is 1, and Progress of 0
    /// or 1 agrees with Completed.
    /// </summary>
    private static ChallengeProgress ToProgress(
        int index,
        ChallengeGoalType type,
        bool isReached,
        string? subtype = null
    ) =>
        new()
        {
            Index = index,
            Type = new(type),
            Subtype = subtype,
            GoalValue = 1,
            Progress = isReached ? 1 : 0,
            Completed = isReached,
        };

    /// <summary>
    /// BackendJson gives bytes, but the config fields hold text, so clients get JSON within a JSON
    /// string there.
    /// </summary>
    private static string ToText(object record) => Encoding.UTF8.GetString(BackendJson.Write(record));
}
