/*
 * Carries both ends of one state change to the subscribers of StateChanged.
 */
namespace Lexaloo.Common.States;

public sealed class StateChangedEventArgs<T>(T fromState, T toState) : EventArgs
    where T : struct, Enum
{
    public T FromState { get; } = fromState;

    public T ToState { get; } = toState;
}
