/*
 * Signals that the ladder's completion call succeeded, without its answer.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class LegendaryLadderCompleteEndpointSuccessfulResponseEvent
    : SingletonEvent<LegendaryLadderCompleteEndpointSuccessfulResponseEvent>;
