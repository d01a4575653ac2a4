using System.Collections.Immutable;
using Brisko.Core.QLogger;

namespace Brisko.Core.Util;

/// <summary>Relays the app's life to whoever listens. Update handlers belong to the main thread.</summary>
public sealed class ApplicationLifecycle : IApplicationLifecycleProducer, IApplicationLifecycleConsumer
{
    private ImmutableArray<Action<float>> _updateHandlers = [];

    public event Action? Started;

    public event Action<bool>? Paused;

    public event Action? Stopped;

    public void Start() => EventsUtil.SafeInvoke(Started, Log<ApplicationLifecycle>.Instance);

    public void Pause(bool paused) => EventsUtil.SafeInvoke(Paused, Log<ApplicationLifecycle>.Instance, paused);

    public void Stop() => EventsUtil.SafeInvoke(Stopped, Log<ApplicationLifecycle>.Instance);

    public void AddUpdateHandler(Action<float> action) => _updateHandlers = _updateHandlers.Add(action);

    public void RemoveUpdateHandler(Action<float> action) => _updateHandlers = _updateHandlers.Remove(action);

    public void Update(float deltaTimeSeconds)
    {
        // A handler may change the list: whoever is added waits for the next frame, whoever is removed is left out.
        var pass = _updateHandlers;
        foreach (var handler in pass)
            if (pass == _updateHandlers || _updateHandlers.Contains(handler))
                EventsUtil.SafeInvoke(handler, Log<ApplicationLifecycle>.Instance, deltaTimeSeconds);
    }
}
