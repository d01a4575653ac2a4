namespace Brisko.ObservableFramework;

/// <summary>Runs an action whenever one of its sources changes.</summary>
public sealed class DataFlowAction : DataFlowListenerBase
{
    private readonly Action _action;

    public DataFlowAction(Action action, bool invokeNow, params INotifyOnChanged[] sources)
        : base(sources)
    {
        _action = action;
        if (invokeNow)
            action();
    }

    protected override void OnSourceChanged() => _action();
}
