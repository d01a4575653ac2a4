using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The look of the first edition, which only that one wears.</summary>
public sealed class SkuThemeDLCSystem(ThemedAssetService themes, AppInfo app) : EventDLCSystemBase(themes)
{
    public override ThemedFeature Feature => ThemedFeature.SkuTheme;

    protected override string DebugName => nameof(SkuThemeDLCSystem);

    public override string? GetThemeKey(string? context) =>
        app.Sku == LexaSKU.Lexa1 && string.IsNullOrEmpty(context) ? AssetGroups.Lexa1 : null;

    protected override bool DoesCheckpointRequireCoreGroups(CheckpointContext context) => false;

    protected override IEnumerable<string> GetCoreAssetGroupLabels() =>
        app.Sku == LexaSKU.Lexa1 ? [AssetGroups.Lexa1] : [];

    /// <summary>Its group is there without a look as long as nobody has published one.</summary>
    protected override IEnumerable<string> GetThemeKeys() =>
        base.GetThemeKeys().Where(static key => Content.Has<string>($"{key}/theme_config"));
}
