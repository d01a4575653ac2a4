/*
 * Reveals the tiles of the TileWord on the same object one after another, then its points.
 * OnCreated takes over visibility from the word through LockVisibilityForAnimations; from then on
 * TriggerAnimation starts the routine, called from outside or, with ReanimateOnWordChange, by a
 * change of CurrentWord while this component is on. An empty word starts nothing.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets the letters of the word beside it pop up one by one, and then its points.</summary>
public sealed class TileWordAnimationController : Component, ITriggeredAnimation
{
    private const float LetterDelay = 0.05f;

    private TileWord? _tileWord;

    /// <summary>Plays for each new word.</summary>
    [Set]
    public bool ReanimateOnWordChange { get; set; }

    public void TriggerAnimation()
    {
        if (_tileWord is { Length: > 0 } word)
            StartRoutine(Reveal(word));
    }

    protected override void OnCreated()
    {
        _tileWord = Object.Get<TileWord>();
        _tileWord?.LockVisibilityForAnimations = true;
        if (ReanimateOnWordChange)
            _tileWord?.CurrentWord.Changed += HandleWord;
    }

    protected override void OnDestroyed() => _tileWord?.CurrentWord.Changed -= HandleWord;

    private void HandleWord(object? sender, EventArgs? e)
    {
        if (IsOn)
            TriggerAnimation();
    }

    private static IEnumerator<object?> Reveal(TileWord word)
    {
        // Only the tiles in use take part; the surplus ones stay hidden.
        var tiles = word.TileLetters[..word.Length];
        foreach (var tile in tiles)
            tile.SetVisibility(false);
        Tween? pop = null;
        try
        {
            foreach (var (index, tile) in tiles.Index())
            {
                // The first letter appears without delay, so the fifth follows after four waits,
                // 0.2 seconds in all.
                if (index > 0)
                    yield return Wait.Seconds(LetterDelay);
                tile.SetVisibility(true);
                pop = TileWordTweens.PopLetter(tile.Place);
            }
        }
        finally
        {
            // Whoever scrolls it away meanwhile finds it whole.
            foreach (var tile in tiles)
                tile.SetVisibility(true);
        }
        // Waits for the last letter's tween, so the points come after it.
        yield return pop;
        if (!word.ShowsPoints || word.PointsLabel!.Text == "")
            yield break;
        word.PointsContainer!.SetVisibility(true);
        TileWordTweens.PopBubble(word.PointsContainer.Place);
    }
}
