/*
 * Signals that the climb can start, without naming a step.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class DedidAdozavReadyToClimbEvent : SingletonEvent<DedidAdozavReadyToClimbEvent>;
