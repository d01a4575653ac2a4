/*
 * Feeds made-up moves that have nothing but a score to the visitors of a search and checks what
 * they keep. Visit plays the part of the search: it reports the moves in the given order and then
 * the end.
 */
using Lexaloo.Simulation.Search;

namespace Lexaloo.Tests.Simulation.Search;

public class MoveVisitorTest
{
    [Fact]
    public void Collectors_put_the_best_move_first()
    {
        var collector = Visit(new GBMoveCollector(), 10, 30, 20);

        Assert.Equal([30, 20, 10], collector.Moves.Select(move => move.Score));
        Assert.Equal((30, 30), (collector.GetMaxScore(), collector.GetMaxScoreFromMoves()));
        // A collector built from a finished list has visited nothing, so its GetMaxScore is still
        // 0.
        Assert.Equal((0, 30), (new GBMoveCollector(collector.Moves).GetMaxScore(), collector.GetMaxScoreFromMoves()));
    }

    [Fact]
    public void A_finished_search_feeds_a_computer_opponent_without_another()
    {
        var search = Visit(new AllMovesCollector(), 10, 30, 20);

        var selector = new GBBotMoveSelector(search);
        // Removing the 30 shows that the selector has a list of its own, though the moves in it
        // are the same objects. Its highest score stays 30.
        selector.Moves.RemoveAt(0);

        Assert.Equal((30, 10), (selector.MaxScoreFound, selector.MinScoreFound));
        Assert.Equal(3, search.Moves.Count);
        Assert.Same(search.Moves[1], selector.Moves[0]);
    }

    [Fact]
    public void The_first_of_the_best_moves_is_kept()
    {
        PossibleMove[] moves = [new() { Score = 5 }, new() { Score = 9 }, new() { Score = 9 }];
        var selector = new MaxMoveSelector();
        foreach (var move in moves)
            selector.OnMoveFound(move);

        Assert.Same(moves[1], selector.MaxMove);
        // A best score of 0 still yields a move, and the later -1 does not replace it.
        Assert.Equal(0, Visit(new MaxMoveSelector(), 0, -1).MaxMove.Score);
    }

    /// <summary>
    /// Three of the four scores are 20 or less, which gives 0.75. Without moves the result is 1,
    /// not a division by zero.
    /// </summary>
    [Theory]
    [InlineData(new int[0], 1f)]
    [InlineData(new[] { 10, 20, 20, 40 }, 0.75f)]
    public void A_percentile_counts_equal_scores(int[] scores, float percentile) =>
        Assert.Equal(percentile, Visit(new PercentileMoveSelector(20), scores).GetPercentile());

    private static T Visit<T>(T visitor, params int[] scores)
        where T : MoveVisitor
    {
        foreach (var score in scores)
            visitor.OnMoveFound(new PossibleMove { Score = score });
        visitor.OnAllMovesFound();
        return visitor;
    }
}
