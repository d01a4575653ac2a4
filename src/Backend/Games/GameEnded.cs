namespace Lexaloo.Backend;

/// <summary>A game is over.</summary>
/// <param name="Winner">Empty after a tie.</param>
/// <param name="Scores">In the order of the players.</param>
/// <param name="IsGivenUp">Somebody resigned, ran out of time or declined.</param>
internal sealed record GameEnded(StoredGame Game, HqxId Winner, IReadOnlyList<int> Scores, bool IsGivenUp);
