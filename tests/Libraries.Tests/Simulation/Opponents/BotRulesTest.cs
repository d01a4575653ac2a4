/*
 * Checks the rules that narrow or weigh a bot's moves, and when the bot swaps or passes. Most
 * tests build a selector from bare scores with Moves, apply one rule and look at what is left or
 * at the weights. The others play on a Table with a chosen deal, because the result depends on the
 * lead or on the bag.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Tests.Simulation.Opponents;

public class BotRulesTest
{
    private static readonly GameSimulation NewGame = new Table(Table.NewRecord()).Simulation;

    /// <summary>
    /// Repeated scores count once, so 50, 40, 30, 20 and 10 stand at 100, 75, 50, 25 and 0 percent.
    /// A bottom of 80 still lets in the 40 at 75. Bounds beyond 0 and 100 act like those limits,
    /// and a bottom above the top keeps nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 100, "50 40 30 20 10")]
    [InlineData(50, 50, "30")]
    [InlineData(25, 50, "30 20")]
    [InlineData(80, 100, "50 40")]
    [InlineData(-20, 120, "50 40 30 20 10")]
    [InlineData(100, 0, "")]
    public void Percentiles_are_those_of_the_different_scores(int bottom, int top, string kept)
    {
        var selector = Moves(50, 50, 40, 30, 20, 10, 10);

        new ScoreWithinPercentileRule(bottom, top).Apply(selector, NewGame);

        Assert.Equal(kept, string.Join(' ', selector.Moves.Select(move => move.Score).Distinct()));
    }

    /// <summary>
    /// The 70 is over MaxAllowedScore, which leaves 60 down to 10. A factor of 0 gives the 40 in
    /// the middle, and even -5 gives 20, not the lowest score.
    /// </summary>
    [Theory]
    [InlineData(0.5f, "60")]
    [InlineData(0f, "40")]
    [InlineData(-5f, "20")]
    public void The_fudge_factor_chooses_between_the_best_move_and_weak_ones(float fudgeFactor, string chosen)
    {
        var parameters = new BotParams(0, fudgeFactor, 0, 0, MaxAllowedScore: 60);
        var selector = Moves(70, 60, 50, 40, 30, 20, 10);

        new BotV2Rule(parameters).Apply(selector, NewGame);

        Assert.Equal(chosen, string.Join(' ', selector.Moves.Select(move => move.Score)));
    }

    [Fact]
    public void A_leading_opponent_plays_weaker_moves()
    {
        var table = Table.Dealt("HOUSEAA" + "EATINGZ");
        table.Play("HOUSE", 5, 7);
        // Ben's pass leaves the score alone and hands the turn back to Ann, whose lead then equals
        // ScoreDifferenceBound.
        table.Pass();
        var parameters = new BotParams(1, 0.5f, ScoreDifferenceBound: 10, 0.5f, MaxAllowedScore: 100);
        var selector = Moves(70, 60, 50, 40, 30, 20, 10);

        new BotV2Rule(parameters).Apply(selector, table.Simulation);

        // Ann leads by 10 points, which takes her from the best move to the middle one.
        Assert.Equal(40, Assert.Single(selector.Moves).Score);
    }

    /// <summary>
    /// The scores lie 30, 0 and 20 from the target. A positive weight favours the nearest, giving
    /// the 20 a weight of 1 - 20/30, or 1/3; a negative one favours the farthest and gives it
    /// 20/30, or 2/3.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(-1, 0)]
    public void A_rule_adds_its_weight_to_the_moves_at_its_end(float weight, int heaviest)
    {
        var selector = Moves(10, 40, 20);

        new TargetScoreRule(weight, targetScore: 40).Apply(selector, NewGame);

        Assert.Equal(selector.Moves[heaviest], selector.Moves.MaxBy(move => move.Weight));
        Assert.Equal(1, selector.Moves[heaviest].Weight);
        Assert.Equal(1 / 3f, Math.Abs(weight < 0 ? selector.Moves[2].Weight - 1 / 3f : selector.Moves[2].Weight), 3);
    }

    /// <summary>
    /// The weight is 2 times the score over the best score: 40/40 gives 2, 20/40 gives 1 and 10/40
    /// gives 0.5. The added 30 shares its word with the 40, so it gains nothing.
    /// </summary>
    [Fact]
    public void Only_the_best_placement_of_a_word_gains_weight_for_its_score()
    {
        var selector = Moves(40, 20, 10);
        selector.Moves.Add(new PossibleMove { Score = 30, LocalizedWord = selector.Moves[0].LocalizedWord });

        new WordScoreRule(2).Apply(selector, NewGame);

        Assert.Equal([2, 1, 0.5f, 0], selector.Moves.Select(move => move.Weight));
    }

    [Fact]
    public void A_swap_takes_no_more_tiles_than_the_bag_holds()
    {
        // Two racks of seven take 14 of the 15 tiles, which leaves one to swap for.
        var bag = new Dictionary<string, int> { ["A"] = 14, ["B"] = 1 };
        var data = new GameRecordData
        {
            ExtraRules = [new GameRule { OverrideTileBagRule = new RuleValues { TileBagInfo = bag } }],
        };
        var table = Table.Dealt("AAAAAAAAAAAAAA", data: data);
        var bot = new Bot();

        Assert.True(bot.CanSwap(table.Simulation));
        var record = bot.PlaySwap(table.Simulation, new Random(1), out var swap);

        Assert.Single(swap.Tiles);
        Assert.Equal((101, $"{swap.Tiles[0].TileBagIndex},"), (record.FromX, record.Text));
    }

    [Fact]
    public void Without_tiles_in_the_bag_nothing_is_swapped()
    {
        // The two racks take all 14 tiles and the bag is empty. With only V on the rack, the bot
        // is left with a pass.
        var bag = new RuleValues { TileBagInfo = new Dictionary<string, int> { ["V"] = 14 } };
        var data = new GameRecordData { ExtraRules = [new GameRule { OverrideTileBagRule = bag }] };
        var table = Table.Dealt("VVVVVVVVVVVVVV", data: data);

        Assert.True(new Bot().PlayTurn(table.Simulation, Table.Ann, new Random(1)).IsPass);
    }

    /// <summary>
    /// Each move's word is its score as text, so equal scores also share a word. MaxScoreFound is
    /// set by hand because no search ran, and Max needs at least one score.
    /// </summary>
    internal static GBBotMoveSelector Moves(params int[] scores)
    {
        var selector = new GBBotMoveSelector([
            .. scores.Select(score => new PossibleMove { Score = score, LocalizedWord = $"{score}" }),
        ]);
        selector.MaxScoreFound = scores.Max();
        return selector;
    }
}
