using System.Globalization;
using Brisko.Core.ErrorHandling;
using Brisko.Core.JsonUtil;
using Brisko.Core.QLogger;
using Lightbox;

namespace Brisko.Core.EngineUtil;

/// <summary>
/// Where native plug-ins answer: a request registers its callback and hands the id to the plug-in, which later sends a
/// message with that id to this object on the stage.
/// </summary>
public sealed class PluginCallbackBridge : Component
{
    /// <summary>The name by which plug-ins address the object.</summary>
    public const string HostObjectName = nameof(PluginCallbackBridge);

    private const int MaxCallbacks = 1024;

    private static readonly Lock CallbacksLock = new();
    private static readonly Dictionary<string, PluginCallback> Callbacks = [];
    private static int _callbackIndex;
    private static PluginCallbackBridge? _instance;

    private sealed record PluginCallback(Action<PluginCallbackResult> Callback, bool KeepRegisteredOnCallback);

    /// <summary>Made on the stage at its first use.</summary>
    public static PluginCallbackBridge Instance =>
        _instance
        ?? new SceneObject(HostObjectName, box: false) { KeepAcrossScenes = true }.Add<PluginCallbackBridge>();

    /// <returns>An id that no other callback of the process gets.</returns>
    public static string RegisterPluginCallback(
        Action<PluginCallbackResult> callback,
        bool keepRegisteredOnCallback = false
    )
    {
        _ = Instance;
        lock (CallbacksLock)
        {
            var id = (++_callbackIndex).ToString(CultureInfo.InvariantCulture);
            if (Callbacks.Count < MaxCallbacks)
                Callbacks.Add(id, new PluginCallback(callback, keepRegisteredOnCallback));
            else
                Log<PluginCallbackBridge>.Error(
                    $"Plugin callback with id: {id} was not registered because maximum number of registered callbacks was reached."
                );
            return id;
        }
    }

    public static bool UnregisterCallback(string callbackId)
    {
        if (!Preconditions.NotNull(callbackId))
            return false;

        lock (CallbacksLock)
        {
            if (Callbacks.Remove(callbackId))
                return true;
        }
        Log<PluginCallbackBridge>.Warn(
            "The callback identified by {0} was not found. Did not remove anything.",
            callbackId
        );
        return false;
    }

    /// <summary>Takes an answer: a JSON object with "callbackId" and, if there are any, "data" and "error".</summary>
    public void InvokeCallback(string rawResponse)
    {
        if (Json.Deserialize(rawResponse) is not Dictionary<string, object?> response)
        {
            Log<PluginCallbackBridge>.Error("Could not deserialize to JSON.");
            return;
        }
        if (response.GetValueOrDefault("callbackId") is not string id)
        {
            Log<PluginCallbackBridge>.Error("CallbackId was null.");
            return;
        }

        var data = response.GetValueOrDefault("data");
        var error = response.GetValueOrDefault("error");
        PluginCallback? registered;
        lock (CallbacksLock)
        {
            if (Callbacks.TryGetValue(id, out registered) && !registered.KeepRegisteredOnCallback)
                Callbacks.Remove(id);
        }
        if (registered != null)
            registered.Callback(new PluginCallbackResult(id, data, error));
        else
            // Without what it was called with: that may be a receipt.
            Log<PluginCallbackBridge>.Warn(
                "Callback with ID {0} cannot be found. This may have been unregistered purposely, but notifying just in case not.",
                id
            );
    }

    protected override void OnCreated()
    {
        if (_instance != null)
        {
            Log<PluginCallbackBridge>.Warn(
                "There should only be one instance of PluginCallbackBridge. Removing this one."
            );
            Object.Destroy();
            return;
        }
        _instance = this;
        Object.Name = HostObjectName;
    }

    protected override void OnDestroyed()
    {
        if (_instance == this)
            _instance = null;
    }
}
