namespace Lexaloo.Goals;

/// <summary>The list points at a goal.</summary>
public sealed record HighlightGoalEvent(int ChallengeId, int GoalIndex) : IEvent;
