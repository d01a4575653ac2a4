using Lexaloo.Common.CrashReports;

namespace Lexaloo.Common.States;

/// <summary>
/// Moves between the values of an enumeration and tells the handler of each state when it is entered and left. One
/// change runs at a time: of the requests made meanwhile, the last one follows.
/// </summary>
public class StateMachine<T>(string name, T initialState) : IStateMachine<T>, IStateTrigger<T>, IDisposable
    where T : struct, Enum
{
    private readonly Dictionary<T, StateHandlerBase<T>> _handlers = [];
    private bool _isChangingState;
    private T? _nextState;

    public event EventHandler<StateChangedEventArgs<T>>? StateChanged;

    public string Name { get; } = name;

    public T PreviousState { get; private set; }

    public T CurrentState { get; private set; } = initialState;

    /// <summary>The current state leads on at once: nobody should begin anything in it.</summary>
    public bool IsPassing => _nextState is not null;

    public StateHandlerBase<T>? CurrentStateHandler => _handlers.GetValueOrDefault(CurrentState);

    /// <summary>Puts the handler in the place of any other one for its state, and enters it if that is the current one.</summary>
    public void RegisterStateHandler(StateHandlerBase<T> handler)
    {
        handler.StateTrigger = this;
        _handlers[handler.State] = handler;
        if (handler == CurrentStateHandler)
            handler.Enter();
    }

    public virtual bool ChangeState(T newState)
    {
        if (_isChangingState)
        {
            SetNextState(newState);
            return false;
        }
        if (EqualityComparer<T>.Default.Equals(newState, CurrentState))
            return false;

        _isChangingState = true;
        try
        {
            PreviousState = CurrentState;
            CurrentStateHandler?.Exit();
            CurrentState = newState;
            CurrentStateHandler?.Enter();
            StateChanged?.Invoke(this, new StateChangedEventArgs<T>(PreviousState, CurrentState));
        }
        finally
        {
            // Whoever fails here must not bring the machine to a stand.
            _isChangingState = false;
            CheckNextState();
        }
        return true;
    }

    public void Dispose()
    {
        CurrentStateHandler?.Exit();
        foreach (var handler in _handlers.Values)
            handler.StateTrigger = null;
        GC.SuppressFinalize(this);
    }

    protected bool HasHandler(T state) => _handlers.ContainsKey(state);

    private void SetNextState(T state)
    {
        if (_nextState is { } next && EqualityComparer<T>.Default.Equals(next, state))
            return;
        CrashReporter.LeaveBreadcrumb(
            "StateMachine.ChangeState",
            new Dictionary<string, object?>
            {
                ["message"] = "Attempting to queue more than one next state",
                ["currentState"] = CurrentState,
                ["_nextState"] = _nextState,
                ["nextState"] = _nextState.ToString(),
            }
        );
        _nextState = state;
    }

    private void CheckNextState()
    {
        if (_nextState is not { } next)
            return;
        _nextState = null;
        ChangeState(next);
    }
}
