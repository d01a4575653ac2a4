/*
 * Sets from two bound flags whether a toggle is checked and whether it can be used. An unbound
 * flag leaves its side of the toggle alone, and without a Target the toggle on the same object is
 * used.
 */
using Lightbox;

namespace Lexaloo.Ui;

public sealed class UIToggleBinder : UIBinderBase
{
    [Set]
    public Toggle? Target { get; set; }

    [Set, Gives(typeof(bool))]
    public PropertyIndexPair OnProperty { get; set; }

    [Set, Gives(typeof(bool))]
    public PropertyIndexPair InteractableProperty { get; set; }

    /// <summary>Those who listen to the toggle hear of it too.</summary>
    [Set]
    public bool NotifyValueChanged { get; set; } = true;

    protected override void OnBind()
    {
        Target ??= Object.Get<Toggle>();
        if (Target.OrNull() is not { } toggle)
            return;
        if (OnProperty.IsBound)
        {
            var isOn = GetPropertyValue<bool>(OnProperty);
            // The quiet way keeps a change that comes from the view model from reaching listeners
            // as if the player had made it.
            if (NotifyValueChanged)
                toggle.Checked = isOn;
            else
                toggle.SetQuietly(isOn);
        }
        if (InteractableProperty.IsBound)
            toggle.Interactable = GetPropertyValue<bool>(InteractableProperty);
    }
}
