using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lays its object as another one lies: one for phones, one for tablets. Without one it stays where it is.</summary>
public sealed class RectTransformOverrideController : Component
{
    [Set]
    public Box? TabletRect { get; set; }

    [Set]
    public Box? PhoneRect { get; set; }

    protected override void OnEnabled() =>
        RectTransformUtils.CopyRectTransform(Host.Current.Device.IsTablet ? TabletRect : PhoneRect, Box);
}
