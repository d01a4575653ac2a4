/*
 * Signals that the daily challenge is complete, without its result.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class DailyChallengeCompleteEvent : SingletonEvent<DailyChallengeCompleteEvent>;
