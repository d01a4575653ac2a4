namespace Lexaloo.Goals;

/// <summary>It is time to point at the goals' button on the board.</summary>
public sealed class GoalsReminderEvent : SingletonEvent<GoalsReminderEvent>;
