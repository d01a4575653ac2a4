/*
 * Sets from one bound flag per axis whether the ScrollView on the same object may scroll that way.
 * IsAllowed gives the flag, or the present setting when no property is named, so such an axis is
 * written back unchanged.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets the standard scroll view beside it scroll along an axis or not.</summary>
public sealed class UIScrollLockBinder : UIBinderBase
{
    [Set]
    public PropertyIndexPair VerticalScrollProperty { get; set; }

    [Set]
    public PropertyIndexPair HorizontalScrollProperty { get; set; }

    protected override void OnBind()
    {
        if (Object.Get<ScrollView>() is not { } scrollView)
            return;
        scrollView.Vertical = IsAllowed(VerticalScrollProperty, scrollView.Vertical);
        scrollView.Horizontal = IsAllowed(HorizontalScrollProperty, scrollView.Horizontal);
    }

    private bool IsAllowed(PropertyIndexPair property, bool now) =>
        string.IsNullOrEmpty(property.PropertyName) ? now : GetPropertyValue<bool>(property);
}
