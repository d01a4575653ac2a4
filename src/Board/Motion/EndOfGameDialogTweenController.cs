/*
 * Builds the sequences by which the result of a game comes and goes. Show starts with the players
 * and then either hands over to Celebrate or adds title, stats, lower section and close button
 * itself. Most tweens run from a start value to the present layout, so the elements must lie at
 * their final places when Show is called. ShowAnimationComplete then makes the close button usable
 * and settles the celebration.
 */
namespace Lexaloo.Board;

/// <summary>Shows how a game ended: first the players, then who won, then what each has done.</summary>
public sealed partial class EndOfGameDialogTweenController : DialogTweenController
{
    /// <summary>
    /// Times are written in frames of a sixtieth of a second: 30 * Frame is half a second, whatever
    /// the real frame rate.
    /// </summary>
    private const float Frame = 1 / 60f;
    private const float Dot = 0.01f;
    private const float SecondsBetweenStats = 0.5f;

    /// <summary>The whole dialog.</summary>
    [Set]
    public Group? CanvasGroup { get; set; }

    /// <summary>The player who looks at it, and the opponent.</summary>
    [Set]
    public List<PlayerTargeting> PlayerData { get; set; } = [];

    /// <summary>
    /// Has to be set, like CanvasGroup, for Show and Hide use both without a check.
    /// </summary>
    [Set]
    public Group? Versus { get; set; }

    [Set]
    public Group? Title { get; set; }

    [Set]
    public Group? Subtitle { get; set; }

    /// <summary>Can't be tapped before everything is there.</summary>
    [Set]
    public Group? CloseButton { get; set; }

    /// <summary>Rises when the rest is there.</summary>
    [Set]
    public Box? LowerSection { get; set; }

    /// <summary>
    /// Cells that are switched off are passed over and leave no gap in the timing.
    /// </summary>
    [Set]
    public List<Box> StatsCells { get; set; } = [];

    /// <summary>Where these rise from.</summary>
    [Set]
    public Placement? SlideUpOrigin { get; set; }

    /// <summary>Goes on with the title.</summary>
    [Set]
    public Placement? WinnerVFX { get; set; }

    [Set]
    public float TweenTimeScale { get; set; } = 1;

    [Set]
    public float DialogFadeInDurationSeconds { get; set; } = 25 * Frame;

    [Set]
    public float DialogFadeOutDurationSeconds { get; set; } = 12 * Frame;

    public override void ShowAnimationComplete()
    {
        // The regular Show switches the button off, and this is where it comes on again.
        CloseButton?.BlocksTouches = true;
        EndCelebration();
        base.ShowAnimationComplete();
    }

    protected override Tween? Show()
    {
        var intro = new Sequence { TimeScale = TweenTimeScale };
        BringPlayers(intro);
        if (IsCelebrated)
        {
            Celebrate(intro);
            return intro;
        }
        // From() without a value makes the given one the start: the title grows from 0 to its
        // present size. The call lands at the end so far, about 1.42 seconds. It has to stay
        // before the subtitle, which would move it to 1.9.
        intro
            .Insert(70 * Frame, Title!.Place.ScaleTo(0, 0.25f).From().Ease(Ease.OutBack))
            .Insert(70 * Frame, Title.FadeTo(0, 10 * Frame).From())
            .Call(() => WinnerVFX?.Object.Active = true);
        if (Subtitle is not null)
            intro.Insert(99 * Frame, Subtitle.Place.ScaleTo(0, 0.25f).From());
        // With three cells they start at 2, 2.5 and 3 seconds, and statsEnd is 3.5. Without any it
        // is 2.
        var statsEnd = BringStats(intro);
        // Read before the lower section is in, so the close button fades in alongside it and not
        // after it.
        var lastPhase = intro.Duration();
        if (LowerSection is not null)
        {
            // Two of its own heights further down: at 100 with a height of 80 it starts from -60.
            var below = LowerSection.LocalPosition.Y - 2 * LowerSection.Area.Height;
            intro.Insert(statsEnd, LowerSection.LocalMoveTo(Axis.Y, below, 0.25f).From());
        }
        if (CloseButton is not null)
        {
            CloseButton.BlocksTouches = false;
            intro.Insert(lastPhase, CloseButton.FadeTo(1, 10 * Frame).From(0f));
        }
        return intro;
    }

    protected override Tween? Hide()
    {
        var exit = new Sequence { TimeScale = TweenTimeScale };
        // The last to end, at 0.5 seconds with the default duration. The title is gone after 8
        // frames and the texts after 15, which is when the players start back.
        exit.Insert(0.3f, CanvasGroup!.FadeTo(0, DialogFadeOutDurationSeconds));
        foreach (var player in PlayerData)
        {
            var place = player.Target!.Place;
            exit.Insert(0.25f, place.LocalMoveTo(player.StartPosition!.LocalPosition, 12 * Frame).Ease(Ease.InSine))
                .Insert(0.25f, place.ScaleTo(player.StartPosition.LocalScale, 12 * Frame).Ease(Ease.InSine));
            Shrink(player.TextGroup!);
        }
        Shrink(Versus!);
        if (Subtitle is not null)
            Shrink(Subtitle);
        // Swells for 2 frames before it shrinks, and the second tween starts just where the first
        // ends.
        exit.Insert(0, Title!.Place.ScaleTo(1.1f, 2 * Frame)).Insert(2 * Frame, Title.Place.ScaleTo(0, 6 * Frame));
        return exit;

        void Shrink(Group group) =>
            exit.Insert(8 * Frame, group.FadeTo(0, 7 * Frame)).Insert(8 * Frame, group.Place.ScaleTo(0, 7 * Frame));
    }

    private void BringPlayers(Sequence intro)
    {
        intro.Insert(0.3f, CanvasGroup!.FadeTo(1, DialogFadeInDurationSeconds));
        foreach (var player in PlayerData)
        {
            var place = player.Target!.Place;
            // The present place is kept as the goal before the player is put at the start. The
            // other way round, the tween would lead nowhere.
            var (end, size) = (place.LocalPosition, place.LocalScale);
            (place.LocalPosition, place.LocalScale) = (
                player.StartPosition!.LocalPosition,
                player.StartPosition.LocalScale
            );
            // The numbers of StartPosition are taken over as they are, so it and Target must be
            // measured in the same space.
            intro
                .Insert(0.15f, place.LocalMoveTo(end, 20 * Frame).Ease(Ease.InSine))
                .Insert(0.15f, place.ScaleTo(size, 20 * Frame).Ease(Ease.InSine))
                .Insert(39 * Frame, player.TextGroup!.Place.ScaleTo(Dot, 20 * Frame).From())
                .Insert(39 * Frame, player.TextGroup.FadeTo(0, 20 * Frame).From());
        }
        intro
            .Insert(29 * Frame, Versus!.Place.ScaleTo(Dot, 0.5f).From().Ease(Ease.OutBounce))
            .Insert(29 * Frame, Versus.FadeTo(0, 10 * Frame).From());
    }

    /// <returns>When the last one has come.</returns>
    private float BringStats(Sequence intro)
    {
        var at = 2f;
        // Checked when the sequence is built, so a cell must be on by then to get its turn.
        Box[] cells = [.. StatsCells.Where(static cell => cell.Object.IsActive)];
        if (cells.Length == 0)
            return at;
        // One offset for the whole group, so the cells keep their distances to each other.
        // SlideUpOrigin is needed only if there is a cell.
        var below = UILayoutUtilities.FindFarthestOffset(cells, SlideUpOrigin!);
        foreach (var cell in cells)
        {
            var start = cell.LocalPosition.Y + below;
            intro
                .Insert(at, cell.LocalMoveTo(Axis.Y, start, 24 * Frame).From().Ease(Ease.OutExpo))
                .InsertOptionalDispatch(at, cell);
            at += SecondsBetweenStats;
        }
        // Half a second after the last cell's start. It moves for 24 frames, or 0.4 seconds, and
        // so has been at rest for 0.1.
        return at;
    }
}
