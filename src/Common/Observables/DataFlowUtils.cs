using Brisko.ObservableFramework;

namespace Lexaloo.Common.Observables;

/// <summary>Ends the listeners that a class keeps in its fields.</summary>
public static class DataFlowUtils
{
    /// <returns>Whether there was one.</returns>
    public static bool Dispose(DataFlowListenerBase? flowListenerBase)
    {
        flowListenerBase?.Dispose();
        return flowListenerBase is not null;
    }

    public static void DisposeFlowAction(ref DataFlowAction? dataFlowAction)
    {
        dataFlowAction?.Dispose();
        dataFlowAction = null;
    }

    public static void DisposeFlowFunc<T>(ref DataFlowFunc<T>? dataFlowFunc)
    {
        dataFlowFunc?.Dispose();
        dataFlowFunc = null;
    }
}
