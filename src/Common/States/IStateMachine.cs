/*
 * Shows a machine's states and takes its handlers, but offers no member that requests a change.
 */
namespace Lexaloo.Common.States;

public interface IStateMachine<T>
    where T : struct, Enum
{
    event EventHandler<StateChangedEventArgs<T>>? StateChanged;

    string Name { get; }

    T PreviousState { get; }

    T CurrentState { get; }

    void RegisterStateHandler(StateHandlerBase<T> handler);
}
