/*
 * Checks how the ladder, word clue and solo opponents choose among moves they are given, and how
 * far the last one searches the dictionary. Most tests build a list of moves from scores alone and
 * hand it to SelectMove with a fresh game, so no search for words takes part. The nested records
 * and configs at the end stand behind the interfaces the bots read: the player's average, the
 * losses in a goal and the tuning numbers. Expected values follow from those fixed numbers, so a
 * change to one of them shifts several rows at once.
 */
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;
using Newtonsoft.Json;

namespace Lexaloo.Tests.Simulation.Opponents;

public class FeatureBotsTest
{
    /// <summary>
    /// With a target of 30 and a range of 5 either way, 33 lies within 25 to 35 and wins. If no
    /// score lies there, 40 is still taken, but 65 and 70, both above PlaybackMax, give no move.
    /// Once UsedDesperateBuy is set, the rows accept a score of 0 and refuse a list that ends at
    /// 10.
    /// </summary>
    [Theory]
    [InlineData("70 50 40 33 20", 33)]
    [InlineData("70 50 40 20", 40)]
    [InlineData("70 65", null)]
    [InlineData("70 50 0", 0, true)]
    [InlineData("70 50 10", null, true)]
    public void The_ladders_opponent_aims_at_a_window_of_scores(string scores, int? chosen, bool boughtMoves = false)
    {
        var config = new LegendaryLadderBotConfig(new LadderConfig(), expandingSubsets: false, dictionarySubset: 0);
        var game = new Table(Table.NewRecord(data: new GameRecordData { UsedDesperateBuy = boughtMoves })).Simulation;

        // 12 * 1.5 + 12 = 30
        var bot = new LegendaryLadderBot(config, new Player(12.9f));

        Assert.Equal(chosen, bot.SelectMove(game, Moves(scores))?.Score);
    }

    [Fact]
    public void A_player_who_leads_the_ladder_meets_a_stronger_opponent()
    {
        // HOUSE gives the player a lead of 10, which lifts the target from 30 to 35. The window
        // then runs from 30 to 40, so 42 is too high and 38 is taken. Without the lead it would
        // end at 35, and 31 would be the only score inside.
        var config = new LegendaryLadderBotConfig(new LadderConfig(), expandingSubsets: false, dictionarySubset: 0);
        var table = Table.Dealt("HOUSEAA");
        table.Play("HOUSE", 5, 7);

        // 12 * 1.5 + 12 + 10 * 0.5 = 35
        var bot = new LegendaryLadderBot(config, new Player(12));

        Assert.Equal(38, bot.SelectMove(table.Simulation, Moves("70 50 42 38 31"))?.Score);
    }

    /// <summary>
    /// The rows fit the lowest score above average times multiplier: 30 leads to 40, and 2 to 20. A
    /// score equal to the product is passed over, since 30 * 2 = 60 gives 80. When nothing is
    /// higher, as with 200, the best move is played.
    /// </summary>
    [Theory]
    [InlineData(30, 1, 40)]
    [InlineData(30, 2, 80)]
    [InlineData(2, 1, 20)]
    [InlineData(200, 1, 100)]
    public void The_word_clue_follows_the_players_strength(float average, float multiplier, int chosen)
    {
        var bot = new WordClueBot(new WordClueBotConfig(100, 0, multiplier), new Player(average));
        bot.InitializeRules();

        Assert.Equal(chosen, bot.SelectMove(NewGame(), Moves("100 80 60 40 20"))?.Score);
    }

    [Theory]
    [InlineData("30 22 18 12", 18)]
    [InlineData("40 30", null)]
    [InlineData("40 14 8", 14)]
    public void The_solo_opponent_keeps_within_its_range(string scores, int? chosen)
    {
        // Neither adjustment is set in this config, so the midpoint stays at 20.
        var bot = new SoloChallengeBot(
            Solo(new SoloConfig { RangeMidpoint = 20, RangeWidth = 10 }),
            new Player(0),
            new Goals(0)
        );
        var moves = Moves(scores);
        // The weight decides within the range alone.
        moves.Moves[^1].Weight = 2;
        // The extra weight lets 18 win over 22, which is just as near to the midpoint.
        foreach (var move in moves.Moves)
            move.Weight += move.Score == 18 ? 1 : 0;

        Assert.Equal(chosen, bot.SelectMove(NewGame(), moves)?.Score);
    }

    /// <summary>
    /// Average 12 reaches the step at 10 but not the one at 20 and adds 4; 9 adds 2, and 3 is below
    /// the first step. Five losses make two full pairs, so -8, which is held at -6; one loss
    /// changes nothing. A fixed adjustment of 3 replaces both, hence 23 whatever the average and
    /// losses.
    /// </summary>
    [Theory]
    [InlineData(0, 12, 5, 20 + 4 - 6)]
    [InlineData(0, 9, 1, 20 + 2)]
    [InlineData(0, 3, 0, 20)]
    [InlineData(3, 12, 5, 20 + 3)]
    public void The_solo_opponent_follows_the_players_strength(int adjustment, float average, int losses, int midpoint)
    {
        var adjustments = JsonConvert.DeserializeObject<DifficultyAdjustments>(
            """
            {
                "for_move_score": [[5, 2], [10, 4], [20, 8]],
                "for_retries": { "attempts": 2, "adjustment": -4, "maximum_adjustment": -6 }
            }
            """
        );
        var config = new SoloConfig
        {
            RangeMidpoint = 20,
            DifficultyAdjustment = adjustment,
            DifficultyAdjustments = adjustments,
        };
        var bot = new SoloChallengeBot(Solo(config), new Player(average), new Goals(losses));

        Assert.Equal(midpoint, bot.GetAdjustedRangeMidpoint(NewGame()));
    }

    [Theory]
    [InlineData(false, null)]
    [InlineData(true, "XI")]
    public async Task An_opponent_that_knows_no_word_for_its_rack_may_learn_more(bool expandingSubsets, string? played)
    {
        // The subsets are loaded before the bot runs, so a search that widens from subset 3 finds
        // the others in the cache.
        foreach (var subset in (int[])[0, 1, 2, 3])
            await LocDictionaryCache.Prefetch(LocaleCode.EN, subset, Dictionaries.Content);
        // Of all subsets, only the largest has XI.
        var game = GameSimulation.Create(Table.Dealt("XIVVCCJ").Record);
        game.Init();
        game.StepToLastMove();
        var config = new SoloChallengeBotConfig(new SoloConfig(), expandingSubsets, dictionarySubset: 3);
        var bot = new SoloChallengeBot(config, new Player(0), new Goals(0));
        bot.InitializeRules();

        // A bot that may not widen its search returns false and leaves the move null, which the
        // next line reads as no word.
        Assert.Equal(played != null, bot.TryPlayMove(game, Table.Ann, out var move, out _));
        Assert.Equal(played, move?.Words?[0]);
    }

    private static GBBotMoveSelector Moves(string scores) =>
        BotRulesTest.Moves([.. scores.Split(' ').Select(int.Parse)]);

    /// <summary>
    /// The three ids must match the tuple in Goals, or the bot would be told -1 losses and the
    /// retry rows would miss their reduction.
    /// </summary>
    private static GameSimulation NewGame() =>
        new Table(
            Table.NewRecord(
                data: new GameRecordData
                {
                    ChallengeSequenceId = 1,
                    ChallengeId = 2,
                    GoalIndex = 3,
                }
            )
        ).Simulation;

    private static SoloChallengeBotConfig Solo(SoloConfig config) => new(config, false, 0);

    private sealed record Player(float Average) : IPlayerStatsManager
    {
        public float? GetLoggedInUserAverageMoveScore() => Average;
    }

    private sealed record Goals(int Losses) : ISoloChallengeManager
    {
        /// <summary>
        /// The -1 for other ids makes a mix-up of the arguments show as a wrong midpoint.
        /// </summary>
        public int GetNumLossesInGoalBeforeFirstWin(int sequenceId, int challengeId, int goalIndex) =>
            (sequenceId, challengeId, goalIndex) == (1, 2, 3) ? Losses : -1;
    }

    private sealed class LadderConfig : ILegendaryLadderGameConfigData
    {
        public int PlaybackBase => 12;
        public float PlaybackAmsWeight => 1.5f;
        public float PlaybackScoreDeltaWeight => 0.5f;
        public int PlaybackMin => 10;
        public int PlaybackMax => 60;
        public int PlaybackRangeMinus => 5;
        public int PlaybackRangePlus => 5;
        public bool? AllowSwap => null;
    }

    private sealed class SoloConfig : IGameDataBotConfig
    {
        public bool? ClientAuthoritative => null;
        public bool? ServerBot => null;
        public long? WordCountWeight => null;
        public long? WordLengthWeight => null;
        public long? WordScoreWeight => null;
        public long? RangeMidpoint { get; init; }
        public long? RangeWidth { get; init; }
        public int DifficultyAdjustment { get; init; }
        public DifficultyAdjustments? DifficultyAdjustments { get; init; }
        public bool? AllowSwap => null;
    }
}
