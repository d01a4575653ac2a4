/*
 * Calls an action inside Invoke itself, so the caller continues only after it has ended, and a
 * nested Invoke runs inline.
 */
using Brisko.Core.ErrorHandling;
using Brisko.Core.QLogger;

namespace Brisko.Core.Util;

/// <summary>Runs work at once on the calling thread.</summary>
public sealed class ImmediateThreadDispatcher(IHeartBeatFactory? heartBeatFactory = null) : ThreadDispatcherBase
{
    private readonly IHeartBeatFactory _heartBeatFactory = heartBeatFactory ?? new TimerHeartBeatFactory();

    public override void Invoke(Action action)
    {
        if (!Preconditions.False(IsDisposed, "disposed"))
            return;

        try
        {
            action();
        }
        catch (Exception e)
        {
            Log<ImmediateThreadDispatcher>.Error(e, "Exception thrown during execution");
        }
    }

    /// <summary>
    /// With the default factory, beats run on whichever thread the timer fires, as Invoke doesn't
    /// switch threads.
    /// </summary>
    public override IHeartBeat? GenerateHeartBeat() =>
        Preconditions.False(IsDisposed, "disposed")
            ? _heartBeatFactory.CreateTimerHeartBeat(this, TimerHeartBeatFactory.DispatcherInterval)
            : null;

    /// <summary>
    /// Beats that arrive through Invoke after this are refused.
    /// </summary>
    protected override void Dispose(bool disposing) => IsDisposed = true;
}
