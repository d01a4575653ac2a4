namespace Lexaloo.Common.States;

/// <summary>A state machine that has a handler for every state it may take.</summary>
public class StrictStateMachine<T> : StateMachine<T>
    where T : struct, Enum
{
    public StrictStateMachine(string name, StateHandlerBase<T> initialStateHandler)
        : base(name, initialStateHandler.State) => RegisterStateHandler(initialStateHandler);

    /// <exception cref="ArgumentException">The state has no handler.</exception>
    public override bool ChangeState(T newState) =>
        HasHandler(newState)
            ? base.ChangeState(newState)
            : throw new ArgumentException($"Transitioning to unsupported state {newState}");
}
