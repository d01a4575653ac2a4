namespace Lexaloo.Solo;

public sealed class SoloChallengeManagerModel
{
    /// <summary>By which the game notices what has begun and ended meanwhile.</summary>
    public List<int> PreviouslyActiveSoloChallengeSequenceIDs { get; set; } = [];
}
