namespace Lexaloo.People;

/// <summary>The average points of a move, from the first to the last.</summary>
/// <param name="OpponentMoveScores">None where a player is shown alone.</param>
public sealed record MoveScoreGraphModel(double[] MyMoveScores, double[]? OpponentMoveScores = null)
{
    public static double[] InOrder(IReadOnlyDictionary<string, double>? graph) =>
        [
            .. (graph ?? new Dictionary<string, double>())
                .OrderBy(static point => point.Key, StringComparer.Ordinal)
                .Select(static point => point.Value),
        ];
}
