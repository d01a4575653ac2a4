/*
 * Signals that the challenge has ended, without saying how it went.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class DedidAdozavChallengeEndedEvent : SingletonEvent<DedidAdozavChallengeEndedEvent>;
