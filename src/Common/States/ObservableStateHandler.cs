using Brisko.ObservableFramework;

namespace Lexaloo.Common.States;

/// <summary>Waits in its state until a flag is true and then moves on.</summary>
public abstract class ObservableStateHandler<TState>(IReadOnlyObservable<bool> observable) : StateHandlerBase<TState>
    where TState : struct, Enum
{
    private bool _isWatching;

    protected abstract TState NextState { get; }

    protected override bool OnEnter()
    {
        Unwatch();
        _isWatching = true;
        observable.Changed += HandleChanged;
        if (ShouldMoveImmediatelyToNextState())
            ChangeState(NextState);
        return base.OnEnter();
    }

    protected override void OnExit()
    {
        Unwatch();
        base.OnExit();
    }

    protected virtual bool ShouldMoveImmediatelyToNextState() => observable.Value;

    protected virtual void OnObservableChanged()
    {
        if (observable.Value)
            ChangeState(NextState);
    }

    private void Unwatch()
    {
        _isWatching = false;
        observable.Changed -= HandleChanged;
    }

    // An announcement under way still comes here after the state was left.
    private void HandleChanged(object? sender, EventArgs? e)
    {
        if (_isWatching)
            OnObservableChanged();
    }
}
