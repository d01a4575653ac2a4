namespace Lexaloo.Goals;

/// <summary>A word didn't count, and the player has fewer points than he was shown.</summary>
public sealed class DailyChallengeLostPointsEvent : SingletonEvent<DailyChallengeLostPointsEvent>;
