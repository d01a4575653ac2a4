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
    private readonly ManualHeartBeat _heartBeat = new();
    private readonly EngineThreadDispatcherScript _script;
    private readonly Thread _engineThread = Thread.CurrentThread;

    public EngineThreadDispatcher()
    {
        var host = new SceneObject("Engine Thread Dispatcher", box: false) { KeepAcrossScenes = true };
        _script = host.Add<EngineThreadDispatcherScript>();
        _script.HeartBeat = _heartBeat;
        _script.Ended += () => IsDisposed = true;
    }

    public override void Invoke(Action action)
    {
        // Other threads can't know yet that the app ends.
        if (IsDisposed && Thread.CurrentThread != _engineThread)
            return;
        if (Preconditions.False(IsDisposed, "disposed"))
            _script.Invoke(action);
    }

    public override IHeartBeat? GenerateHeartBeat() => Preconditions.False(IsDisposed, "disposed") ? _heartBeat : null;

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            _script.Object.Destroy();
    }
}
