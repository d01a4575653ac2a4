/*
 * Concerns marking achievements as seen; it doesn't list which ones.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class AchievementsMarkAsSeenEvent : SingletonEvent<AchievementsMarkAsSeenEvent>;
