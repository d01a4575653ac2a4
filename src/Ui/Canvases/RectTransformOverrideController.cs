using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lays its object as another one lies: one for phones, one for tablets. Without one it lies as its template says.</summary>
public sealed class RectTransformOverrideController : Component
{
    private RectTransformProperties _rectTransformBackup;

    [Set]
    public Box? TabletRect { get; set; }

    [Set]
    public Box? PhoneRect { get; set; }

    protected override void OnCreated()
    {
        _rectTransformBackup = new(Box!);
        Display.Resized += Lay;
        Lay();
    }

    protected override void OnDestroyed() => Display.Resized -= Lay;

    private void Lay()
    {
        var template = Display.IsTablet ? TabletRect : PhoneRect;
        (template is null ? _rectTransformBackup : new(template)).CopyToRectTransform(Box!);
    }
}
