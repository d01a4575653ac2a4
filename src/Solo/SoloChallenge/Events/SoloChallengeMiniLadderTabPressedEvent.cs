/*
 * Carries the index of the ladder tab that the screen selects.
 */
namespace Lexaloo.Solo;

public sealed record SoloChallengeMiniLadderTabPressedEvent(int MiniLadderTabIndex) : IEvent;
