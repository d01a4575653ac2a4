using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows a picture in the form that its feature's theme has of it.</summary>
public sealed class UIThemedSpriteBinder : UIImageBinderBase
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

    /// <summary>Where the picture lies in each theme.</summary>
    [Set]
    public string BaseAddress { get; set; } = "";

    /// <summary>Says the address in place of the fixed one, if there is one.</summary>
    [Set, Gives(typeof(string))]
    public PropertyIndexPair AddressProperty { get; set; }

    /// <summary>Loads also while the theme's colours aren't there.</summary>
    [Set]
    public bool DisableThemeConfigCheck { get; set; }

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

    protected override void BindSprite()
    {
        var bound = AddressProperty.IsBound ? GetPropertyValue<string>(AddressProperty) : null;
        var address = string.IsNullOrEmpty(bound) ? BaseAddress : bound;
        var context = ThemeContextProperty.IsBound ? GetPropertyValue<string>(ThemeContextProperty) : ThemeContext;
        var themes = ModelRoot?.ThemedAssetService;
        if (
            address == ""
            || themes?.TransformAddress(ThemedFeature, address, context) is not { } themed
            || !DisableThemeConfigCheck && themes.GetThemeConfig(ThemedFeature, context) is null
        )
            SetDefaultSprite();
        else if (SubAssetName == "")
            StartAsyncLoad(new AssetRef<Sprite>(themed));
        else
            StartSubAssetLoad(new AssetRef<Sprite>(themed));
    }
}
