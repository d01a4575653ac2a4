using Brisko.Core.QLogger;
using Lexaloo.Common.CrashReports;

namespace Lexaloo.Common.States;

/// <summary>What happens in one state. Further handlers may share its state, and ask for changes through it.</summary>
public abstract class StateHandlerBase<T> : IStateTrigger<T>
    where T : struct, Enum
{
    private readonly List<StateHandlerBase<T>> _delegateStates = [];

    public abstract T State { get; }

    internal IStateTrigger<T>? StateTrigger { get; set; }

    public virtual bool ChangeState(T newState)
    {
        var hasChanged = StateTrigger?.ChangeState(newState) ?? false;
        if (!hasChanged)
        {
            CrashReporter.LeaveBreadcrumb(
                "ERROR GetType",
                new Dictionary<string, object?> { ["message"] = $"Unexpected transition {State} -> {newState}" }
            );
        }
        return hasChanged;
    }

    /// <summary>Adds a handler that is entered after this one, and left with it.</summary>
    public void AddDelegateState(StateHandlerBase<T> handler)
    {
        _delegateStates.Add(handler);
        handler.StateTrigger = this;
    }

    internal void Enter()
    {
        if (OnEnter())
            _ = _delegateStates.TrueForAll(handler => handler.OnEnter());
    }

    internal void Exit()
    {
        foreach (var handler in _delegateStates)
            Exit(handler, "Sub-state error encountered on exit for {0}");
        Exit(this, "State error encountered on exit for {0}");
    }

    /// <returns>Whether the handlers that share this state are entered as well.</returns>
    protected virtual bool OnEnter() => true;

    /// <summary>Also called when an earlier handler kept this one from being entered.</summary>
    protected virtual void OnExit() { }

    private void Exit(StateHandlerBase<T> handler, string errorMessage)
    {
        try
        {
            handler.OnExit();
        }
        catch (Exception e)
        {
            Log<StateHandlerBase<T>>.Error(e, errorMessage, State);
        }
    }
}
