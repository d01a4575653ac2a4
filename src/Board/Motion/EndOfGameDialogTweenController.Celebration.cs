/*
 * Plays the longer ending for a celebrated result. Show hands its sequence to Celebrate once the
 * players' entry is in it, and Celebrate adds the caption, the titles, the growing winner, the
 * best word and the buttons. Several steps start at the sequence's duration so far, so the order
 * of the statements is also the order on the screen. EndCelebration runs when the show is complete
 * and sets the final state of what the calls on the way would have switched.
 */
using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>Makes more of the winner. A tap ends it early.</summary>
public sealed partial class EndOfGameDialogTweenController
{
    private const float WinnerScale = 1.2f;

    /// <summary>What only the winner wears, in the order of the players.</summary>
    [Set]
    public List<Placement> PlayerRibbonAnimations { get; set; } = [];

    /// <summary>Says first that it is over.</summary>
    [Set]
    public Group? IraTitleMatchOver { get; set; }

    [Set]
    public Group? IraTapToSkipCanvas { get; set; }

    /// <summary>Says that a tap ends it.</summary>
    [Set]
    public Group? SkipTip { get; set; }

    /// <summary>The best word.</summary>
    [Set]
    public Group? IraTopScoreCanvas { get; set; }

    /// <summary>What the player can do now.</summary>
    [Set]
    public Group? IraButtonFooterCanvas { get; set; }

    private EndOfGameClassicViewModel? Result => Object.Above<EndOfGameClassicViewModel>();

    /// <summary>
    /// Also ensures that there is a Result, on which Celebrate relies.
    /// </summary>
    private bool IsCelebrated => Result is not null && EndOfGameClassicViewModel.IsCelebrated;

    /// <summary>
    /// Indices into PlayerData and the ribbons: 0 is the player who looks at it, 1 the opponent. A
    /// game that wasn't played has no winner, a tie has two. Any other result, also a missing one,
    /// falls to 0.
    /// </summary>
    private int[] Winners =>
        Result is { WasPlayed: false }
            ? []
            : Result?.GameOverResult switch
            {
                EndOfGameResult.Tie => [0, 1],
                EndOfGameResult.Lose => [1],
                _ => [0],
            };

    /// <summary>Everything is there at once.</summary>
    public void Skip() => End();

    /// <summary>
    /// Grows and fades in within half a second. A title that isn't set is left out.
    /// </summary>
    private static void BringTitle(Sequence intro, float at, Group? title)
    {
        if (title is not null)
            intro
                .Insert(at, title.Place.ScaleTo(1, 0.5f).Ease(Ease.OutBack).From(0f))
                .Insert(at, title.FadeTo(1, 0.5f).From(0f));
    }

    private void Celebrate(Sequence intro)
    {
        if (Result!.GameOverReason != GameOverReason.YouDeclined && IraTitleMatchOver is { } caption)
        {
            BringTitle(intro, 0.15f, caption);
            // Appended, so it waits for the players too. With the default times they are there
            // after 0.98 seconds, and the caption is gone after 1.48.
            intro.Append(caption.FadeTo(0, 0.5f).Ease(Ease.InCubic));
        }
        // Has to be read after the caption is in and before the rest: about 1.48 with the caption,
        // 0.98 without.
        var start = intro.Duration();
        intro.Call(() => WinnerVFX?.Object.Active = true);
        BringTitle(intro, start + 0.2f, Title);
        BringTitle(intro, start + 0.2f, Subtitle);
        foreach (var winner in Winners)
        {
            // The scale is 1.2 itself, not 1.2 times the present one. The entry of the players has
            // finished scaling by then, so the two don't pull at the same place.
            Grow(PlayerData[winner].Target!.Place);
            Grow(PlayerData[winner].TextGroup!.Place);
        }
        intro.CallAt(start + 0.2f, ShowRibbon);
        // The veil takes touches from the moment the sequence is built until the tip has faded.
        // Where there is a veil, SkipTip must be set as well.
        if (IraTapToSkipCanvas is { } veil)
        {
            (SkipTip!.Alpha, veil.BlocksTouches) = (1, true);
            intro.Append(SkipTip.FadeTo(0, 0.4f).Ease(Ease.InCubic)).Call(() => veil.BlocksTouches = false);
        }
        if (IraTopScoreCanvas is { } best)
            intro.Append(best.FadeTo(1, 0.3f).From(0f)).Join(best.Place.ScaleTo(1, 0.2f).Ease(Ease.InCubic).From(0f));
        if (IraButtonFooterCanvas is { } footer)
            BringButtons(intro, footer);

        void Grow(Placement place) => intro.Insert(start, place.ScaleTo(WinnerScale, 0.5f).Ease(Ease.InOutBack));
    }

    private void BringButtons(Sequence intro, Group footer)
    {
        // The buttons can't be tapped while they are unseen. The call at start opens them, or
        // EndCelebration for those who skip.
        footer.BlocksTouches = false;
        var start = intro.Duration() + 0.4f;
        intro
            .Insert(start, footer.FadeTo(1, 0.2f).From(0f))
            .CallAt(start, () =>
            {
                footer.BlocksTouches = true;
                ModelRoot?.Find<ISoundSystem>()?.OnAudioEvent("rematchButton");
            });
        // Two loops of 0.2 seconds, up to 1.1 and back, so each button ends at the size it had.
        foreach (var button in footer.Object.Below<BasicButtonBase>())
            intro.Insert(start, button.Place.ScaleTo(1.1f, 0.2f).Ease(Ease.InOutCubic).Loops(2, LoopKind.BackAndForth));
    }

    // Whoever skips it misses the calls on the way.
    private void EndCelebration()
    {
        // Also runs after a celebration that played to its end. Setting the same values again
        // changes nothing then.
        if (!IsCelebrated)
            return;
        IraTapToSkipCanvas?.BlocksTouches = false;
        IraButtonFooterCanvas?.BlocksTouches = true;
        ShowRibbon();
        IraButtonFooterCanvas?.Object.Below<BasicButtonBase>().FirstOrDefault()?.StartPulseAnimation(-1);
    }

    private void ShowRibbon()
    {
        // Only a single winner gets a ribbon, so a tie shows none. A list with too few ribbons is
        // no error.
        if (Winners is [var winner] && PlayerRibbonAnimations.ElementAtOrDefault(winner) is { } ribbon)
            ribbon.Object.Active = true;
    }
}
