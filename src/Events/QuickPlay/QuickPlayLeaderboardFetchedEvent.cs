/*
 * Tells listeners that new standings are in the leaderboard model, where they read them.
 */
namespace Lexaloo.Events;

public sealed class QuickPlayLeaderboardFetchedEvent : SingletonEvent<QuickPlayLeaderboardFetchedEvent>;
