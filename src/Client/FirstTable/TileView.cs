using System.Numerics;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Words;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>A letter tile on the screen. Its place counts from the middle of the layer that it lies on.</summary>
public sealed class TileView : Component, IPointerDown, IDrag, IEndDrag
{
    /// <summary>In the rack; on the board it is scaled.</summary>
    internal const float Size = 46;

    private const float ScaleSeconds = 0.1f;

    private Tween? _motion;
    private Vector2 _shadowAtRest;

    [Set]
    public Picture? Face { get; set; }

    [Set]
    public Label? Letter { get; set; }

    [Set]
    public Label? Points { get; set; }

    [Set]
    public Picture? Shadow { get; set; }

    [Set]
    public Sprite? Plain { get; set; }

    [Set]
    public Sprite? Staged { get; set; }

    internal event Action<TileView, PointerEvent>? Pressed;
    internal event Action<TileView, PointerEvent>? Dragged;
    internal event Action<TileView, PointerEvent>? Dropped;

    internal GameboardTile Tile { get; private set; } = new();

    /// <summary>Where it lies on the board; nowhere while it is in the rack or in the player's hand.</summary>
    internal Coord? Square { get; set; }

    /// <summary>What the tile counts as; none for a blank that waits for its letter.</summary>
    internal LocLetter? Meaning
    {
        get;
        set
        {
            field = value;
            Letter!.Text = value?.Text ?? "";
            Object.Name = $"Tile {value?.Text ?? "blank"}";
        }
    }

    /// <summary>Laid out by the player, but not played; or chosen in the rack.</summary>
    internal bool IsChosen
    {
        get;
        set
        {
            field = value;
            Face!.Sprite = value ? Staged : Plain;
        }
    }

    /// <summary>In the player's hand, with a shadow that says so.</summary>
    internal bool IsLifted
    {
        set
        {
            Shadow!.Box!.AnchoredPosition = _shadowAtRest - (value ? new Vector2(0, 6) : Vector2.Zero);
            Shadow.Color = Shadow.Color.WithAlpha(value ? 0.6f : 0.4f);
        }
    }

    internal Vector2 Point
    {
        get => Box!.AnchoredPosition;
        set => Box!.AnchoredPosition = value;
    }

    public void OnPointerDown(PointerEvent e) => Pressed?.Invoke(this, e);

    public void OnDrag(PointerEvent e) => Dragged?.Invoke(this, e);

    public void OnEndDrag(PointerEvent e) => Dropped?.Invoke(this, e);

    internal void Show(GameboardTile tile, LocLanguage alphabet)
    {
        Tile = tile;
        Meaning = alphabet.GetLetterByIndex(tile.LetterIndex) is { IsBlankTile: false } letter ? letter : null;
        Points!.Text = tile.IsBlankTile ? "" : $"{tile.Score}";
        if (tile.IsBlankTile)
            Letter!.Color = new Color(0xB9, 0x76, 0x3A);
    }

    internal TileMove ToMove()
    {
        var tile = GameboardTile.Duplicate(Tile);
        tile.LetterIndex = Meaning!.WordIndex;
        return new TileMove(tile, Square!.Value, wordIndex: -1);
    }

    /// <summary>Goes there with a little spring.</summary>
    internal void GoTo(Vector2 point, float scale, float seconds, float delay = 0, Action? then = null)
    {
        _motion?.Kill();
        _motion = new Sequence()
            .Append(Box!.SlideTo(point, seconds).Ease(Ease.OutCubic))
            .Join(Place.ScaleTo(scale, seconds).Ease(Ease.OutBack))
            .Delay(delay)
            .WhenComplete(then);
    }

    /// <summary>Whatever moves it next starts here.</summary>
    internal void ScaleTo(float scale)
    {
        _motion?.Kill();
        _motion = Place.ScaleTo(scale, ScaleSeconds);
    }

    protected override void OnCreated() => _shadowAtRest = Shadow!.Box!.AnchoredPosition;
}
