using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows a colour of its feature's theme; without a key, the bound one.</summary>
public sealed class UIThemedColorBinder : UIColorBinder
{
    private ThemeWatch? _watch;

    [Set]
    public ThemedFeature ThemedFeature { get; set; }

    /// <summary>Chooses among the themes of a feature that has several.</summary>
    [Set]
    public string ThemeContext { get; set; } = "";

    /// <summary>Says the context in place of the fixed one.</summary>
    [Set, Gives(typeof(string))]
    public PropertyIndexPair ThemeContextProperty { get; set; }

    /// <summary>Has the theme itself.</summary>
    [Set, Gives(typeof(ThemeConfig))]
    public PropertyIndexPair ThemeConfigProperty { get; set; }

    [Set]
    public string ColorKey { get; set; } = "";

    [Set, Gives(typeof(string))]
    public PropertyIndexPair ColorKeyProperty { get; set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _watch = new(this, () => ThemedFeature);
    }

    protected override void OnDestroyed()
    {
        _watch?.Dispose();
        base.OnDestroyed();
    }

    protected override Color? GetColor()
    {
        var key = ColorKeyProperty.IsBound ? GetPropertyValue<string>(ColorKeyProperty) : ColorKey;
        if (string.IsNullOrEmpty(key))
            return base.GetColor();
        if (ThemeConfigProperty.IsBound)
            return GetPropertyValue<ThemeConfig>(ThemeConfigProperty)?.GetColor(key);
        var context = ThemeContextProperty.IsBound ? GetPropertyValue<string>(ThemeContextProperty) : ThemeContext;
        return ModelRoot?.ThemedAssetService.GetThemeConfig(ThemedFeature, context)?.GetColor(key);
    }
}
