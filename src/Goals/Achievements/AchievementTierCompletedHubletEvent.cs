namespace Lexaloo.Goals;

/// <summary>The player has reached a tier.</summary>
public sealed record AchievementTierCompletedHubletEvent(HubletAchievementTierCompletionResponse Tier) : IEvent;
