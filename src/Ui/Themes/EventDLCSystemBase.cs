using Lexaloo.App;
using Lexaloo.Common.Events;

namespace Lexaloo.Ui;

/// <summary>The content of a feature whose groups are themes: each is named like its theme.</summary>
public abstract class EventDLCSystemBase(ThemedAssetService themes) : DLCSystemBase, IThemeProvider
{
    public abstract ThemedFeature Feature { get; }

    public abstract string? GetThemeKey(string? context);

    /// <summary>The themes to load once the content is there.</summary>
    protected virtual IEnumerable<string> GetThemeKeys() => LoadedLabels;

    protected override async Task HandleBatchComplete(RemoteOnlyBatch batch)
    {
        await base.HandleBatchComplete(batch);
        await Task.WhenAll(GetThemeKeys().ToArray().Select(key => themes.LoadThemeConfig(Feature, key)));
        GameEventBus.Instance.Dispatch(new ThemeUpdatedEvent(ThemeUpdateType.ThemeChange, Feature, null));
    }
}
