namespace Lexaloo.Solo;

/// <param name="MiniLadderTabIndex">Of the ladder to finish first.</param>
public sealed record SoloChallengeMiniLadderLockedCellPressedEvent(int MiniLadderTabIndex) : IEvent;
