namespace Lexaloo.Board;

/// <summary>Moves what opens on the board: the menu from below, the letters for a blank and the bag from above.</summary>
public sealed class GameboardDialogTweenController : DialogTweenController
{
    private const float TweenInDurationSeconds = 0.28f;
    private const float TweenOutDurationSeconds = 0.12f;

    private Box _canvas = null!;

    [Set]
    public bool FromAbove { get; set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _canvas = Object.Above<Canvas>()!.Box!;
    }

    protected override Tween? Show() => Slide(tweenIn: true, TweenInDurationSeconds, Ease.OutCubic);

    protected override Tween? Hide() => Slide(tweenIn: false, TweenOutDurationSeconds, Ease.InQuad);

    private ValueTween Slide(bool tweenIn, float seconds, Ease ease) =>
        DialogTweens.GetSlideFromOutsideTween(Box!, _canvas, tweenIn, FromAbove, seconds, ease);
}
