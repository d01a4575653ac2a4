/*
 * Lights the tile when the event lists its bag index, holds the glow for three seconds and then
 * fades it out in half a second.
 */
namespace Lexaloo.Board;

// New tiles glow for a while, when the player goes on with them.
public sealed partial class TileViewModel : IEventSubscriber<SwapPlusTileHighlightEvent>
{
    private const float HighlightTimeSeconds = 3;
    private const float HighlightFadeSeconds = 0.5f;

    private Tween? _swapPlusGlowSequence;

    [Set, RequireField]
    public Group? SwapPlusGlow { get; set; }

    public void OnEvent(SwapPlusTileHighlightEvent eventData)
    {
        // A fade still under way would go on changing the alpha that is set below.
        _swapPlusGlowSequence?.Kill();
        var isNew = eventData.TilesToHighlight.Any(tile => tile.TileBagIndex == State.Tile?.TileBagIndex);
        SwapPlusGlow!.Alpha = isNew ? 1 : 0;
        if (isNew)
            _swapPlusGlowSequence = SwapPlusGlow
                .FadeTo(0, HighlightFadeSeconds)
                .Ease(Ease.OutQuart)
                .Delay(HighlightTimeSeconds);
    }
}
