namespace Brisko.Payments.IAP.Impl;

/// <summary>What the device itself brings for its stores. Answers come later, as JSON objects, on the main thread.</summary>
public interface INativePlugins
{
    /// <returns>Null when the device has no such class.</returns>
    INativePlugin? Create(string className, params object?[] arguments);

    /// <param name="callback">Gets null for an answer that nobody can read.</param>
    /// <returns>An id by which plug-ins answer.</returns>
    string RegisterCallback(Action<Dictionary<string, object?>?> callback);

    void UnregisterCallback(string id);
}
