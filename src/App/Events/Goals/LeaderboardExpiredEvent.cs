/*
 * Signals that a leaderboard has expired, without saying which one.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class LeaderboardExpiredEvent : SingletonEvent<LeaderboardExpiredEvent>;
