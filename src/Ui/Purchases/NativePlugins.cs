/*
 * Serves requests for native plug-ins by class name, of which it knows the billing bridge alone.
 * Callbacks go through the shared PluginCallbackBridge, to which the billing bridge also reports
 * its results.
 */
using Brisko.Core.EngineUtil;
using Brisko.Core.Util;
using Brisko.Payments.IAP.Impl;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>The plug-ins of this device, which plays a phone with one store.</summary>
public sealed class NativePlugins(ServiceClientBase serviceClient, IPurchaseSheet sheet, PreferencesBase preferences)
    : INativePlugins
{
    /// <summary>
    /// Any other class name gives null. The second argument must be there and be a string or null.
    /// </summary>
    public INativePlugin? Create(string className, params object?[] arguments) =>
        className == nameof(GooglePlayBillingBridge)
            ? new GooglePlayBillingBridge(
                serviceClient,
                sheet,
                preferences,
                (string)arguments[1]!,
                PluginCallbackBridge.Instance.InvokeCallback
            )
            : null;

    /// <summary>
    /// The id outlives its first call, so it takes further results until UnregisterCallback gets
    /// it.
    /// </summary>
    public string RegisterCallback(Action<Dictionary<string, object?>?> callback) =>
        PluginCallbackBridge.RegisterPluginCallback(result => callback(result.Merged), keepRegisteredOnCallback: true);

    public void UnregisterCallback(string id) => PluginCallbackBridge.UnregisterCallback(id);
}
