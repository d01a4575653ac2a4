namespace Brisko.ObservableFramework;

/// <summary>Runs an action whenever one of its sources changes.</summary>
public sealed class DataFlowAction : DataFlowListenerBase
{
    private readonly Action action;

    public DataFlowAction(Action action, bool invokeNow, params INotifyOnChanged[] sources)
        : base(sources)
    {
        this.action = action;
        if (invokeNow)
            action();
    }

    protected override void OnSourceChanged() => action();
}
