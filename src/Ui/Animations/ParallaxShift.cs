using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Something near in a scrolling list: it moves a little further than the list does.</summary>
public sealed class ParallaxShift : Component
{
    private LiteScrollRect? _list;

    /// <summary>The part of the way to the list's middle that it moves besides.</summary>
    [Set]
    public float Part { get; set; } = 0.15f;

    protected override void OnEnabled()
    {
        _list = Object.Above<LiteScrollRect>();
        _list?.OnValueChanged.Raised += Follow;
        Follow(default);
    }

    protected override void OnDisabled() => _list?.OnValueChanged.Raised -= Follow;

    private void Follow(Vector2 position)
    {
        if (_list.OrNull() is { } list && Object.Parent is { } cell)
            Box!.AnchoredPosition = new(0, list.Place.ToLocal(cell.Place.Position).Y * Part);
    }
}
