using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Takes something from the theme of a feature, and again whenever that theme changes.</summary>
public abstract class UIThemedBinderBase : UIBinderBase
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
    public FallbackBehavior FallbackBehavior { get; set; }

    protected ThemeConfig? Theme =>
        ThemeConfigProperty.IsBound
            ? GetPropertyValue<ThemeConfig>(ThemeConfigProperty)
            : ModelRoot?.ThemedAssetService.GetThemeConfig(
                ThemedFeature,
                ThemeContextProperty.IsBound ? GetPropertyValue<string>(ThemeContextProperty) : ThemeContext
            );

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

    /// <summary>The property's text where one is set, be it empty, else the fixed one.</summary>
    protected string KeyFrom(PropertyIndexPair property, string key) =>
        property.IsBound ? GetPropertyValue<string>(property) ?? "" : key;
}
