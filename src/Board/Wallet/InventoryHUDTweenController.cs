/*
 * Slides a bar along Y between the place it has at creation and one further along, and switches
 * its screen object on before it comes in and off after it has gone. SetShown relies on the place
 * that OnCreated stores, so it must come after it.
 */
namespace Lexaloo.Board;

/// <summary>Moves a bar in from above and out again, between two places that stay the same.</summary>
public sealed class InventoryHUDTweenController : WidgetBase
{
    private float _shownAt;
    private Tween? _tween;

    /// <summary>Is switched off while nobody sees the bar.</summary>
    [Set]
    public SceneObject? Screen { get; set; }

    [Set]
    public float TweenInSeconds { get; set; } = 0.5f;

    [Set]
    public float TweenOutSeconds { get; set; } = 0.2f;

    public bool IsShown { get; private set; }

    /// <summary>
    /// With _shownAt at 10 and a height of 100 this is 310.
    /// </summary>
    private float HiddenAt => _shownAt + 3 * Box!.Area.Height;

    public void SetShown(bool isShown)
    {
        if (isShown == IsShown)
            return;
        IsShown = isShown;
        _tween?.Kill();
        if (isShown)
            Screen!.Active = true;
        // IsShown is read when the slide ends, so the screen stays on after coming in.
        _tween = Box!
            .SlideTo(Axis.Y, isShown ? _shownAt : HiddenAt, isShown ? TweenInSeconds : TweenOutSeconds)
            .Ease(Ease.OutQuad)
            .WhenComplete(() => Screen!.Active = IsShown);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _shownAt = Box!.AnchoredPosition.Y;
        Box.AnchoredPosition = Box.AnchoredPosition with { Y = HiddenAt };
        Screen!.Active = false;
    }

    protected override void OnDestroyed()
    {
        _tween?.Kill();
        base.OnDestroyed();
    }
}
