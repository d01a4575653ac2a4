namespace Lexaloo.Goals;

/// <summary>The player has got further, or the back end has told how far he is.</summary>
public sealed class AchievementsProgressUpdatedEvent : SingletonEvent<AchievementsProgressUpdatedEvent>;
