using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Finds the themed form of what a feature shows: the same address below the theme's name, and the colours of its
/// configuration. Where there is no theme, the usual look holds.
/// </summary>
public sealed class ThemedAssetService
{
    private const string DefaultConfigAddress = "theme_config";

    private readonly Dictionary<ThemedFeature, IThemeProvider> _providers = [];
    private readonly Dictionary<string, ThemeConfig> _configs = [];
    private readonly Dictionary<string, Task> _loads = [];
    private readonly HashSet<string> _asked = [];

    /// <summary>A feature has one provider.</summary>
    public void RegisterFeatureKeyTransformer(IThemeProvider provider) => _providers.Add(provider.Feature, provider);

    /// <returns>None without a theme.</returns>
    public string? TransformAddress(ThemedFeature feature, string baseAddress, string? context = null) =>
        KeyOf(feature, context) is { } key ? $"{key}/{baseAddress}" : null;

    /// <summary>What a feature shows now: the themed asset, or the usual one.</summary>
    public AssetRef<T> GetAssetRef<T>(ThemedFeature feature, string baseAddress, string? context = null) =>
        new(TransformAddress(feature, baseAddress, context) ?? baseAddress);

    /// <returns>None without a theme, and before it is loaded.</returns>
    public ThemeConfig? GetThemeConfig(ThemedFeature feature, string? context = null)
    {
        if (KeyOf(feature, context) is not { } key)
            return null;
        // A theme that ships has no download after which it would be read.
        if (_asked.Add(key) && !_configs.ContainsKey(key) && Content.Has<string>($"{key}/{DefaultConfigAddress}"))
            LoadThemeConfig(feature, key).DoNotAwait(Log<ThemedAssetService>.Instance);
        return _configs.GetValueOrDefault(key);
    }

    /// <summary>Reads a theme's colours, anew if they are there. A failure leaves those from before.</summary>
    public Task LoadThemeConfig(ThemedFeature feature, string themeKey)
    {
        if (_loads.TryGetValue(themeKey, out var running))
            return running;
        var load = Load();
        if (!load.IsCompleted)
            _loads[themeKey] = load;
        return load;

        async Task Load()
        {
            var text = Content.Load<string>($"{themeKey}/{DefaultConfigAddress}");
            try
            {
                _configs[themeKey] = ThemeConfig.FromJson(await text.Task ?? "");
                GameEventBus.Instance.Dispatch(new ThemeUpdatedEvent(ThemeUpdateType.ConfigLoad, feature, themeKey));
            }
            catch (Exception e)
            {
                Log<ThemedAssetService>.Error(e, "Failed to load theme config for theme {0}", themeKey);
            }
            finally
            {
                text.Release();
                _loads.Remove(themeKey);
            }
        }
    }

    private string? KeyOf(ThemedFeature feature, string? context)
    {
        if (_providers.GetValueOrDefault(feature) is { } provider)
            return provider.GetThemeKey(context) is { Length: > 0 } key ? key : null;
        Log<ThemedAssetService>.Warn("Missing theme provider for {0}.", feature);
        return null;
    }
}
