namespace Lexaloo.Solo;

/// <summary>The stars of a goal are on their way, and the way up goes on from there.</summary>
public sealed record SoloChallengeMiniLadderAnimateProgressionEvent(int Goal) : IEvent;
