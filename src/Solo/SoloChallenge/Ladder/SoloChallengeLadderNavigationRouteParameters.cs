namespace Lexaloo.Solo;

public sealed class SoloChallengeLadderNavigationRouteParameters : BasicNavigationRouteParameters
{
    public SoloChallengeSequence? SoloChallengeSequence { get; init; }

    /// <summary>Whether the next game begins by itself.</summary>
    public bool Autostart { get; init; }
}
