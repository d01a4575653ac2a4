/*
 * Chooses the motion by which a dialog over the board comes and goes. Show and Hide pass their own
 * set of properties to Move, which picks a tween by the Transition. Menus and slides from above
 * are built by DialogTweens against the canvas found in OnCreated, while the rack has its own
 * simple motion here. Two events tell others when the dialog has come or gone.
 */
namespace Lexaloo.Board;

/// <summary>Moves what opens on the board: the menu, the rack for swaps, the letters for a blank, the bag.</summary>
public sealed class GameboardDialogTweenController : DialogTweenController
{
    public enum Transition
    {
        /// <summary>From below.</summary>
        Menu,

        /// <summary>Up to the place of the rack.</summary>
        SwapRack,

        /// <summary>From above.</summary>
        BlankTile,

        /// <summary>From above.</summary>
        TileBag,
    }

    /// <summary>
    /// Filled in OnCreated, and needed by Move for every transition but SwapRack.
    /// </summary>
    private Box _canvas = null!;

    public event Action? ShowAnimationCompleted;

    public event Action? HideAnimationCompleted;

    /// <summary>
    /// Set apart from HideAnimation, so a dialog may leave another way than it came. Unset, both
    /// are Menu, the first value.
    /// </summary>
    [Set]
    public Transition ShowAnimation { get; set; }

    /// <summary>
    /// Has no effect on SwapRack, which takes only the duration. The same holds for the amplitudes.
    /// </summary>
    [Set]
    public Ease ShowEase { get; set; }

    [Set]
    public Transition HideAnimation { get; set; }

    [Set]
    public Ease HideEase { get; set; }

    [Set]
    public float TweenInDurationSeconds { get; set; } = 0.28f;

    /// <summary>Overshoot or amplitude of the ease.</summary>
    [Set]
    public float TweenInAmplitude { get; set; } = Easing.DefaultOvershoot;

    /// <summary>Seconds of one swing of an elastic ease.</summary>
    [Set]
    public float TweenInAmplitudeDuration { get; set; }

    [Set]
    public float TweenOutDurationSeconds { get; set; } = 0.12f;

    [Set]
    public float TweenOutAmplitude { get; set; } = Easing.DefaultOvershoot;

    [Set]
    public float TweenOutAmplitudeDuration { get; set; }

    public override void ShowAnimationComplete()
    {
        // The base goes first, so listeners find its own work on completion done.
        base.ShowAnimationComplete();
        ShowAnimationCompleted?.Invoke();
    }

    public override void HideAnimationComplete()
    {
        base.HideAnimationComplete();
        HideAnimationCompleted?.Invoke();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // There has to be a canvas with a box above this object, or creation fails here and not
        // later in a tween.
        _canvas = Object.Above<Canvas>()!.Box!;
    }

    protected override Tween? Show() =>
        Move(
            ShowAnimation,
            tweenIn: true,
            TweenInDurationSeconds,
            ShowEase,
            TweenInAmplitude,
            TweenInAmplitudeDuration
        );

    protected override Tween? Hide() =>
        Move(
            HideAnimation,
            tweenIn: false,
            TweenOutDurationSeconds,
            HideEase,
            TweenOutAmplitude,
            TweenOutAmplitudeDuration
        );

    /// <summary>
    /// BlankTile and TileBag share the last arm. A new Transition would come from above too, until
    /// it gets an arm of its own.
    /// </summary>
    private ValueTween Move(
        Transition transition,
        bool tweenIn,
        float seconds,
        Ease ease,
        float amplitude,
        float amplitudeDuration
    ) =>
        transition switch
        {
            Transition.Menu => DialogTweens.GetGameboardMenuDialogTween(
                Box!,
                _canvas,
                tweenIn,
                seconds,
                ease,
                amplitude,
                amplitudeDuration
            ),
            Transition.SwapRack => MoveRack(tweenIn, seconds),
            _ => DialogTweens.GetGameboardSlideFromTopDialogTween(
                Box!,
                _canvas,
                tweenIn,
                seconds,
                ease,
                amplitude,
                amplitudeDuration
            ),
        };

    private ValueTween MoveRack(bool tweenIn, float seconds)
    {
        // Measured on each call, so a rack that has changed its size still moves the right way.
        var height = Box!.Area.Height;
        // Coming, it rises only half its height; going, it sinks by the whole from wherever it is.
        // A rack 200 high starts at -100, rests at 0 and leaves to -200.
        return tweenIn
            ? Box.LocalMoveTo(Axis.Y, 0, seconds).From(-height / 2)
            : Box.LocalMoveTo(Axis.Y, -height, seconds);
    }
}
