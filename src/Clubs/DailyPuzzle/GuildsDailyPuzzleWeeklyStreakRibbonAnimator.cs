using System.Numerics;

namespace Lexaloo.Clubs;

/// <summary>Slides the week's days out of the way of who reads what was said earlier. At the end of the talk they are back.</summary>
public sealed class GuildsDailyPuzzleWeeklyStreakRibbonAnimator : Component
{
    [Set, RequireField]
    public LiteScrollRect ScrollRect { get; set; } = null!;

    [Set, RequireField]
    public Box RectToMove { get; set; } = null!;

    protected override void OnCreated() => ScrollRect.OnValueChanged.Raised += Follow;

    protected override void OnDestroyed() => ScrollRect.OnValueChanged.Raised -= Follow;

    private void Follow(Vector2 position)
    {
        var left = ScrollRect.ContentSize - ScrollRect.ViewportSize - ScrollRect.Offset;
        RectToMove.AnchoredPosition = new(0, Math.Clamp(left, 0, RectToMove.Area.Size.Y));
    }
}
