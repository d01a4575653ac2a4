using Brisko.Core.QLogger;

namespace Brisko.Core.Util;

/// <summary>Beats whenever its owner says so.</summary>
public sealed class ManualHeartBeat : IHeartBeat
{
    public event Action? HeartBeat;

    /// <summary>Calls every handler on this thread; one that fails is logged and doesn't stop the others.</summary>
    public void Pump()
    {
        foreach (var handler in Delegate.EnumerateInvocationList(HeartBeat))
        {
            try
            {
                handler();
            }
            catch (Exception e)
            {
                Log<ManualHeartBeat>.Error(e, "Encountered exception in event handler: HeartBeat.");
            }
        }
    }

    // Others may have been handed the same one.
    void IDisposable.Dispose() { }
}
