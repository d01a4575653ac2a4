/*
 * Plays the meeting of two players before a game. Show slides the panel in, starts the long intro
 * and gives the base only a pause of half its length, so the dialog counts as shown while the
 * intro still runs. The base doesn't know the intro, and therefore _intro is kept and killed here
 * on skipping, hiding and destruction. MakeIntro places each part at a fixed time, and the
 * elements must lie at their final places when it is called.
 */
using System.Numerics;

namespace Lexaloo.Board;

/// <summary>Lets two players fly in for a game.</summary>
public sealed class StartOfGameDialogTweenController : DialogTweenController
{
    private const float Tilt = 15;
    /// <summary>
    /// Shifts the second player's rise, turn and text. The sideways flights of both start together.
    /// </summary>
    private const float SecondPlayerDelay = 0.04f;

    /// <summary>
    /// Null until the first Show, which is why it is killed only if it is there.
    /// </summary>
    private Sequence? _intro;

    /// <summary>The panel.</summary>
    [Set]
    public Group? CanvasGroup { get; set; }

    /// <summary>
    /// Target, StartPosition and TextGroup must be set in both, because Bring uses them without a
    /// check.
    /// </summary>
    [Set]
    public PlayerTargeting PlayerLeftData { get; set; } = new();

    [Set]
    public PlayerTargeting PlayerRightData { get; set; } = new();

    /// <summary>Both players.</summary>
    [Set]
    public Group? PlayerContainer { get; set; }

    [Set]
    public Placement? Versus { get; set; }

    [Set]
    public Placement? Title { get; set; }

    [Set]
    public Placement? Subtitle { get; set; }

    [Set]
    public Group? CloseButton { get; set; }

    /// <summary>Those that are on have their turn before the footer. One with motions of its own comes by these.</summary>
    [Set]
    public List<Placement> OptionalElements { get; set; } = [];

    [Set]
    public Group? Footer { get; set; }

    [Set]
    public float AnimationTimeScale { get; set; } = 1;

    [Set]
    public float DialogSlideInDuration { get; set; } = 0.2f;

    [Set]
    public float DialogSlideOutDuration { get; set; } = 0.5f;

    /// <summary>The player has seen enough of it.</summary>
    public void SkipAnimation()
    {
        _intro?.Kill();
        // Comes after the kill, so that the intro moves nothing any more once the dialog is ended.
        End();
        if (Object.Above<IStartOfGameViewModel>()?.Game is { } game)
            GameTaxonomy.TrackPlayerSkipStartOfGameAnimationTap(game);
    }

    protected override void OnDestroyed()
    {
        _intro?.Kill();
        base.OnDestroyed();
    }

    /// <returns>Ends when half of it has played: from then on the dialog counts as there.</returns>
    protected override Tween? Show()
    {
        // These two tweens run beside the intro. AnimationTimeScale doesn't change them, and
        // killing the intro doesn't stop them.
        DialogTweens.GetSlideFromRightTween(CanvasGroup!.Box!, tweenIn: true, DialogSlideInDuration, Ease.OutSine);
        CanvasGroup.FadeTo(1, DialogSlideInDuration);
        _intro = MakeIntro();
        return new Sequence().Gap(_intro.Duration() / 2);
    }

    protected override Tween? Hide()
    {
        _intro?.Kill();
        ModelRoot?.Find<ISoundSystem>()?.OnAudioEvent("sogEnd");
        return CanvasGroup!.FadeTo(0, DialogSlideOutDuration);
    }

    private Sequence MakeIntro()
    {
        // The delay lets the panel arrive first. The times below count from its end.
        var intro = new Sequence { TimeScale = AnimationTimeScale }
            .Keep()
            .Delay(DialogSlideInDuration);
        intro.Insert(DialogSlideInDuration, PlayerContainer!.FadeTo(0, 0.1f).From());
        Bring(PlayerLeftData, 0, Tilt);
        Bring(PlayerRightData, SecondPlayerDelay, -Tilt);
        Pop(0.6f, Versus, 0.8f);
        Pop(0.8f, Title, 0.3f);
        Pop(0.9f, Subtitle, 0.3f);
        if (CloseButton is not null)
            intro.Insert(1, CloseButton.FadeTo(1, 0.5f));
        // Without optional elements the footer comes at 1.5 seconds. A single active one moves it
        // to 3.6, and more don't move it further, because they start together.
        var footerAt = 1.5f;
        foreach (var element in OptionalElements.Where(static element => element.Object.IsActive))
        {
            footerAt = 3.6f;
            Motion[] motions = [.. element.Object.GetAll<Motion>()];
            // Put in at 0, so the motion's own timing decides when it is seen. Each needs a tween
            // by now.
            foreach (var motion in motions)
                intro.Insert(0, motion.Tween!);
            // Runs from 3 to 3.7 seconds, so the footer begins just before it has ended.
            if (motions.Length == 0)
                intro.Insert(3, element.ScaleTo(0, 0.7f).From().Ease(Ease.OutSine));
        }
        if (Footer is not null)
        {
            intro
                .Insert(footerAt, Footer.Place.ScaleTo(0, 0.3f).From().Ease(Ease.InSine))
                .Insert(footerAt, Footer.FadeTo(0, 0.8f).From().Ease(Ease.OutExpo));
        }
        return intro;

        // Grows from 0 to the present size within 0.9 seconds. Parts that aren't set are left out.
        void Pop(float at, Placement? what, float amplitude)
        {
            if (what is not null)
                intro.Insert(at, what.ScaleTo(0, 0.9f).From().Ease(Ease.OutElastic, amplitude, 0.55f));
        }

        void Bring(PlayerTargeting player, float delay, float tilt)
        {
            var place = player.Target!;
            // Has to be read before the player is moved to the start, since the layout is the only
            // record of the goal.
            var end = place.LocalPosition;
            var text = player.TextGroup!;
            place.LocalPosition = player.StartPosition!.LocalPosition;
            // Y goes in two parts: with a goal of 100 the left player is at 60 after 0.75 seconds
            // and swings to 100 until 2.15. The tilt is reached at 0.8 and swings back to zero
            // from there. Each second tween on Y or the angle starts where the first ends, so
            // changed times have to stay in step.
            intro
                .Insert(0, place.LocalMoveTo(Axis.X, end.X, 0.4f).Ease(Ease.InCubic))
                .Insert(delay + 0.35f, place.LocalMoveTo(Axis.Y, end.Y * 0.6f, 0.4f).Ease(Ease.OutSine))
                .Insert(delay + 0.75f, place.LocalMoveTo(Axis.Y, end.Y, 1.4f).Ease(Ease.OutElastic, 1.3f, 0.53f))
                .Insert(delay + 0.4f, place.TurnTo(new Vector3(0, 0, tilt), 0.4f).Ease(Ease.OutCubic))
                .Insert(delay + 0.8f, place.TurnTo(Vector3.Zero, 1.3f).Ease(Ease.OutElastic, 1.2f, 0.5f))
                .Insert(delay + 1.1f, text.Place.LocalMoveTo(Axis.Y, 0, 0.9f).From().Ease(Ease.OutExpo))
                .Insert(delay + 1.2f, text.FadeTo(0, 0.9f).From().Ease(Ease.OutSine));
        }
    }
}
