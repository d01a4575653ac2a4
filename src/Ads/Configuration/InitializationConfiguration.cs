using Brisko.Core.Util;

namespace Brisko.Ads.Engine;

/// <summary>Who runs the ads, and the engine's settings, as the ad server says them at the start.</summary>
public sealed record InitializationConfiguration(
    string Name,
    InitializationConfiguration.Implementation Type,
    Dictionary<string, object?> Configurations
)
{
    public enum Implementation
    {
        /// <summary>The device's own ads.</summary>
        Native,

        /// <summary>This engine.</summary>
        UniDrav,
    }

    /// <summary>For an answer that can't be used.</summary>
    public static InitializationConfiguration GetEmptyNativeConfiguration() => new("Native", Implementation.Native, []);

    // The server's numbers are longs and doubles.
    public int GetConfig(string key, int defaultValue) => CollectionsUtil.GetInt(Configurations, key, defaultValue);

    public float GetConfig(string key, float defaultValue) =>
        (float)CollectionsUtil.GetDouble(Configurations, key, defaultValue);

    /// <summary>Whatever is no T counts as missing.</summary>
    public T? GetConfig<T>(string key, T? defaultValue) =>
        CollectionsUtil.GetOrDefault(Configurations, key, defaultValue);
}
