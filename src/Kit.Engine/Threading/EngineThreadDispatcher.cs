using Brisko.Core.ErrorHandling;
using Brisko.Core.Util;
using Lightbox;

namespace Brisko.Core.EngineUtil;

/// <summary>
/// Runs work on the engine's thread, which is the one that makes this: at once when called there, else with the next
/// frame. Its heartbeat beats once a frame, after that work.
/// </summary>
public sealed class EngineThreadDispatcher : ThreadDispatcherBase
{
    private readonly ManualHeartBeat heartBeat = new();
    private readonly EngineThreadDispatcherScript script;

    public EngineThreadDispatcher()
    {
        var host = new SceneObject("Engine Thread Dispatcher", box: false) { KeepAcrossScenes = true };
        script = host.Add<EngineThreadDispatcherScript>();
        script.HeartBeat = heartBeat;
        script.Ended += () => IsDisposed = true;
    }

    public override void Invoke(Action action)
    {
        if (Preconditions.False(IsDisposed, "disposed"))
            script.Invoke(action);
    }

    public override IHeartBeat? GenerateHeartBeat() => Preconditions.False(IsDisposed, "disposed") ? heartBeat : null;

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            script.Object.Destroy();
    }
}
