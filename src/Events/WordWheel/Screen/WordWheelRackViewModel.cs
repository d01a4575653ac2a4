using System.Numerics;

namespace Lexaloo.Events;

/// <summary>The wheel: a finger draws from letter to letter, and back over the last one to take it away.</summary>
public sealed partial class WordWheelRackViewModel : ViewModelBase, IPointerDown, IDrag, IPointerUp
{
    private const float Radius = 0.37f;
    private const float TouchdownSensitivity = 0.62f;
    private const float DragSensitivity = 0.5f;
    private const float LineWidth = 12;

    private readonly List<WordWheelTileViewModel> _tiles = [];
    private readonly List<WordWheelTileViewModel> _picked = [];
    private readonly List<SceneObject> _lines = [];
    private bool _isDragging;

    [Set, RequireField]
    public SceneObject TileTemplate { get; set; } = null!;

    [Set, RequireField]
    public SceneObject LineTemplate { get; set; } = null!;

    /// <summary>Lies below the letters.</summary>
    [Set, RequireField]
    public SceneObject Lines { get; set; } = null!;

    [Set, RequireField]
    public SceneObject Tiles { get; set; } = null!;

    private WordWheelScreenViewModel Screen => Object.Above<WordWheelScreenViewModel>()!;

    public void Show(string letters)
    {
        foreach (var tile in _tiles)
            tile.Object.Destroy();
        _tiles.Clear();
        foreach (var letter in letters)
        {
            var tile = TileTemplate.Clone(Tiles).Get<WordWheelTileViewModel>()!;
            tile.Object.Name = $"WheelTile_{_tiles.Count + 1:00}";
            tile.Initialize(this, [$"{letter}"]);
            _tiles.Add(tile);
        }
        ShuffleRack();
    }

    public void ShuffleRack()
    {
        var tiles = _tiles.ToArray();
        ModelRoot.Plenk.Get<Random>().Shuffle(tiles);
        var radius = Box!.Area.Height * Radius;
        for (var i = 0; i < tiles.Length; i++)
        {
            // The first stands below the middle.
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / tiles.Length - MathF.PI / 2);
            tiles[i]
                .Place.LocalMoveTo(new Vector3(radius * cos, radius * sin, 0), 0.2f)
                .Ease(Ease.OutBack)
                .On(tiles[i]);
        }
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (_isDragging || !Screen.CanPlay)
            return;
        StopGuide();
        if (!Pick(e, TouchdownSensitivity))
            return;
        e.Dragging = true;
        _isDragging = true;
        Screen.BeginWord();
    }

    public void OnDrag(PointerEvent e)
    {
        if (_isDragging)
            Pick(e, DragSensitivity);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (!_isDragging)
            return;
        _isDragging = false;
        Pick(e, TouchdownSensitivity);
        var word = Word;
        foreach (var tile in _picked)
            tile.SetSelected(false);
        _picked.Clear();
        DrawLines(_picked);
        Screen.Play(word);
    }

    private string Word => string.Concat(_picked.Select(static tile => tile.Letter));

    private bool Pick(PointerEvent e, float sensitivity)
    {
        if (!Tiles.Box!.TryLocalPoint(e.Position, e.PressCamera, out var point))
            return false;
        if (
            _tiles.Find(tile =>
                Vector2.Distance(tile.Place.LocalPosition.AsVector2(), point) < tile.Box!.Area.Width * sensitivity
            )
            is not { } tile
        )
            return false;
        if (!_picked.Contains(tile))
        {
            ModelRoot.SoundSystem.OnAudioEvent("tilePickUp");
            tile.SetSelected(true);
            _picked.Add(tile);
        }
        else if (_picked.Count > 1 && _picked[^2] == tile)
        {
            ModelRoot.SoundSystem.OnAudioEvent("tileDrop");
            _picked[^1].SetSelected(false);
            _picked.RemoveAt(_picked.Count - 1);
        }
        else
            return true;
        DrawLines(_picked);
        Screen.ShowWord(Word);
        return true;
    }

    private void DrawLines(IReadOnlyList<WordWheelTileViewModel> way)
    {
        foreach (var line in _lines)
            line.Destroy();
        _lines.Clear();
        foreach (var (from, to) in way.Zip(way.Skip(1)))
        {
            var (start, end) = (from.Place.LocalPosition.AsVector2(), to.Place.LocalPosition.AsVector2());
            var line = LineTemplate.Clone(Lines);
            line.Box!.SizeDelta = new((end - start).Length() + LineWidth, LineWidth);
            line.Box.LocalPosition = new((start + end) / 2, 0);
            line.Box.LocalEuler = new(0, 0, float.RadiansToDegrees(MathF.Atan2(end.Y - start.Y, end.X - start.X)));
            _lines.Add(line);
        }
    }
}
