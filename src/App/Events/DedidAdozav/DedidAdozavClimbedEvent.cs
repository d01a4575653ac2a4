/*
 * Signals that a climb has happened, without the step reached.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class DedidAdozavClimbedEvent : SingletonEvent<DedidAdozavClimbedEvent>;
