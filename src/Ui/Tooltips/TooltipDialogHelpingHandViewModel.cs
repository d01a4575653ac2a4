using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A hand that drags a tile, to show what to do. Whoever shows it for ever takes it away.</summary>
public sealed class TooltipDialogHelpingHandViewModel : DialogViewModelBase
{
    private const float FadeScaleTime = 0.3f;
    private const float MoveDelay = 0.3f;
    private const float PressedScale = 0.8f;

    private Tween? _movement;

    public enum HandAnimation
    {
        TapAndDrag = 0,
    }

    [Set, RequireField]
    public Group? Hand { get; set; }

    [Set, RequireField]
    public Camera? Camera { get; set; }

    /// <summary>On the tile.</summary>
    public string Letter { get; private set; } = "";

    /// <param name="data">
    /// What the hand does, from where to where on the screen (asked each time, since a window may change its size), how
    /// many seconds it takes, whether it goes on for ever, how many seconds it rests in between, and the tile's letter.
    /// </param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (
            !ValidateArguments<HandAnimation, Func<Vector3>, Func<Vector3>, float, bool, float, string>(
                data,
                out _,
                out var start,
                out var end,
                out var seconds,
                out var isEndless,
                out var pause,
                out var letter
            )
        )
            return;
        Letter = letter;
        base.InitializeInternal(parent, []);
        NotifyPropertyChanged(nameof(Letter));
        _movement = TapAndDrag(start, end, seconds).On(this);
        if (isEndless)
            ((Sequence)_movement).Gap(pause).Loops(-1);
        else
            _movement.WhenComplete(Close);
    }

    protected override void OnDisabled()
    {
        _movement?.Kill();
        base.OnDisabled();
    }

    private Sequence TapAndDrag(Func<Vector3> start, Func<Vector3> end, float seconds)
    {
        var (hand, place) = (Hand!, Hand!.Place);
        return new Sequence()
            .Call(() => place.Position = At(start()))
            .Append(hand.FadeTo(1, FadeScaleTime).From(0f))
            .Join(place.ScaleTo(new Vector3(PressedScale), FadeScaleTime).From(Vector3.One))
            .Gap(MoveDelay)
            // The dialogs' cameras move as others come and go.
            .Append(
                Tweens
                    .Value(
                        static () => 0f,
                        share => place.Position = At(Vector3.Lerp(start(), end(), share)),
                        1,
                        seconds
                    )
                    .Ease(Ease.InOutCubic)
            )
            .Gap(MoveDelay)
            .Append(place.ScaleTo(Vector3.One, FadeScaleTime))
            .Join(hand.FadeTo(0, FadeScaleTime));
    }

    private Vector3 At(Vector3 screen) => Camera!.ToWorld(screen);
}
