namespace Lexaloo.Goals;

/// <summary>The player is close to a tier.</summary>
public sealed record AchievementProgressedHubletEvent(HubletAchievementProgressNotifResponse Progress) : IEvent;
