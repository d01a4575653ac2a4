namespace Lexaloo.Backend;

/// <summary>A game is over.</summary>
/// <param name="Winner">Empty after a tie.</param>
/// <param name="Scores">In the order of the players.</param>
/// <param name="IsGivenUp">Somebody resigned, ran out of time or declined.</param>
internal sealed record GameEnded(StoredGame Game, HqxId Winner, IReadOnlyList<int> Scores, bool IsGivenUp)
{
    /// <summary>Whether it counts. What was given up before both had moved is an invitation that nobody took up.</summary>
    public bool WasPlayed => !IsGivenUp || Game.Players.All(HasMoved);

    /// <summary>Giving up is no move.</summary>
    public bool HasMoved(HqxId player) => !IsGivenUp || Game.HasMoved(player, before: Game.Moves.Count - 1);
}
