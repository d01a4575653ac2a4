/*
 * Signals that the ladder challenge has ended, without the outcome.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class LegendaryLadderChallengeEndedEvent : SingletonEvent<LegendaryLadderChallengeEndedEvent>;
