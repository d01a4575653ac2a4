namespace Brisko.Core.Util;

/// <summary>How the kit's packages learn what the app does.</summary>
public interface IApplicationLifecycleConsumer
{
    event Action Started;

    /// <summary>Tells true when the app goes to the background and false when it comes back.</summary>
    event Action<bool> Paused;

    event Action Stopped;

    /// <summary>Calls the action once a frame with the frame's duration in seconds.</summary>
    void AddUpdateHandler(Action<float> action);

    void RemoveUpdateHandler(Action<float> action);
}
