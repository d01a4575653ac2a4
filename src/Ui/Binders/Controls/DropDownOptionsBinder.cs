/*
 * Replaces the options of the dropdown on the same object with those of a bound property, each
 * time it binds. A localised first option can be put before them, which moves the index of each
 * listed entry up by one.
 */
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Fills a dropdown with the options that a property lists.</summary>
public sealed class DropDownOptionsBinder : UIBinderBase
{
    [Set, BindableProperty]
    public string IdProperty { get; set; } = "";

    /// <summary>One more option stands before them.</summary>
    [Set]
    public bool UseStaticFirstOption { get; set; }

    [Set, ShowWhenSibling(nameof(UseStaticFirstOption))]
    public Sprite? FirstOptionSprite { get; set; }

    [Set, ShowWhenSibling(nameof(UseStaticFirstOption))]
    public string FirstOptionLocBundle { get; set; } = "";

    [Set, ShowWhenSibling(nameof(UseStaticFirstOption))]
    public string FirstOptionLocKey { get; set; } = "";

    protected override void OnBind()
    {
        if (!Object.IsActive || Object.Get<Dropdown>() is not { } dropdown)
            return;
        // Null counts as an empty list, so the old options still go and at most the static one
        // remains.
        var options = GetPropertyValue<IEnumerable<DropdownOption>>(IdProperty) ?? [];
        // Prepend makes a new sequence and leaves the view model's own list untouched.
        if (UseStaticFirstOption)
            options = options.Prepend(
                new() { Text = GameHelper.T(FirstOptionLocBundle, FirstOptionLocKey), Picture = FirstOptionSprite }
            );
        dropdown.ClearOptions();
        dropdown.AddOptions(options);
    }
}
