/*
 * Turns a state machine's change events into a task, so that callers can await a state.
 */
namespace Lexaloo.Common.States;

public static class StateMachineExtensions
{
    /// <returns>A task that completes when the machine is in the state, or has passed it.</returns>
    public static Task WhenStateReached<T>(this IStateMachine<T> stateMachine, T state)
        where T : struct, Enum
    {
        if (IsReached(stateMachine.CurrentState))
            return Task.CompletedTask;

        var reached = new TaskCompletionSource();
        stateMachine.StateChanged += HandleStateChanged;
        return reached.Task;

        void HandleStateChanged(object? sender, StateChangedEventArgs<T> change)
        {
            if (!IsReached(change.ToState))
                return;
            stateMachine.StateChanged -= HandleStateChanged;
            // Awaiting code may run on within this call, while a StateMachine is still changing: a
            // ChangeState from there is queued and returns false.
            reached.TrySetResult();
        }

        bool IsReached(T current) => EqualityComparer<T>.Default.Equals(current, state);
    }
}
