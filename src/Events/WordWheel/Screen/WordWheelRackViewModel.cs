using System.Numerics;

namespace Lexaloo.Events;

/// <summary>The wheel: a finger draws from letter to letter, and back over the last one to take it away.</summary>
public sealed partial class WordWheelRackViewModel : ViewModelBase, IPointerDown, IDrag, IPointerUp
{
    private const float Radius = 0.37f;
    private const float LineWidth = 12;

    // In widths of a letter, for where a word begins and ends. One that turns or stays on the way has to be on the letter: the
    // straight way to another one leads past it.
    private const float EndSensitivity = 1.1f;
    private const float StaySensitivity = 0.5f;
    private const float DragSensitivity = 0.45f;

    // A hand that trembles, and a mouse that tells of each pixel, turn all the time on shorter ways.
    private const float LeastWay = 12;
    private const float HesitationSeconds = 0.1f;

    private const float LargestHub = 1.25f;
    private const float HubSeconds = 0.3f;
    private const float ShuffleSeconds = 0.2f;
    private const float BetweenTiles = 0.02f;

    private readonly List<WordWheelTileViewModel> _tiles = [];
    private readonly List<WordWheelTileViewModel> _picked = [];
    private readonly List<SceneObject> _lines = [];
    private readonly List<Tween> _shuffle = [];
    private PointerEvent? _drawing;
    private Vector2 _finger;
    private Vector2 _wayStart;
    private float? _angle;
    private Routine? _hesitation;

    [Set, RequireField]
    public SceneObject TileTemplate { get; set; } = null!;

    [Set, RequireField]
    public SceneObject LineTemplate { get; set; } = null!;

    /// <summary>Lies below the letters.</summary>
    [Set, RequireField]
    public SceneObject Lines { get; set; } = null!;

    /// <summary>The middle of the wheel grows while a word is drawn.</summary>
    [Set, RequireField]
    public SceneObject Hub { get; set; } = null!;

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
        ModelRoot.SoundSystem.OnAudioEvent($"tileLoad{Math.Min(letters.Length, 7)}");
        ShuffleRack();
    }

    /// <summary>The letters meet in the middle, and leave it for other places.</summary>
    public void ShuffleRack()
    {
        // Two at a time would each leave a letter where the other has put one.
        _shuffle.ForEach(static move => move.Complete());
        _shuffle.Clear();
        var tiles = _tiles.ToArray();
        ModelRoot.Plenk.Get<Random>().Shuffle(tiles);
        var radius = Box!.Area.Height * Radius;
        for (var i = 0; i < tiles.Length; i++)
        {
            // The first stands below the middle.
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / tiles.Length - MathF.PI / 2);
            var place = tiles[i].Place;
            _shuffle.Add(
                new Sequence()
                    .Append(place.LocalMoveTo(Vector3.Zero, ShuffleSeconds).Ease(Ease.InQuad))
                    .Append(
                        place.LocalMoveTo(new Vector3(radius * cos, radius * sin, 0), ShuffleSeconds).Ease(Ease.OutBack)
                    )
                    .Delay(i * BetweenTiles)
                    .On(tiles[i])
            );
        }
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (_drawing is not null || !Screen.CanPlay)
            return;
        StopGuide();
        if (!Tiles.Box!.TryLocalPoint(e.Position, e.PressCamera, out _finger) || !Pick(EndSensitivity))
            return;
        e.Dragging = true;
        _drawing = e;
        (_wayStart, _angle) = (_finger, null);
        GrowHub(LargestHub);
        Screen.BeginWord();
    }

    public void OnDrag(PointerEvent e)
    {
        if (e != _drawing || !Tiles.Box!.TryLocalPoint(e.Position, e.PressCamera, out var finger))
            return;
        StopRoutine(_hesitation);
        _finger = finger;
        if (Pick(DragSensitivity) || HasTurned() && Pick(StaySensitivity))
            (_wayStart, _angle) = (_finger, null);
        else
            _hesitation = StartRoutine(PickWhenAtRest());
        DrawLines(_picked, _finger);
    }

    private bool HasTurned()
    {
        var way = _finger - _wayStart;
        if (way.Length() < LeastWay)
            return false;
        var angle = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
        var turn = _angle is { } before ? MathF.Abs(MathF.IEEERemainder(angle - before, 360)) : 0;
        (_wayStart, _angle) = (_finger, angle);
        return turn >= 180f / (_tiles.Count + 1);
    }

    public void OnPointerUp(PointerEvent e)
    {
        // Other fingers change nothing.
        if (e != _drawing)
            return;
        _drawing = null;
        StopRoutine(_hesitation);
        GrowHub(1);
        if (Tiles.Box!.TryLocalPoint(e.Position, e.PressCamera, out _finger))
            Pick(EndSensitivity);
        var word = Word;
        foreach (var tile in _picked)
            tile.SetSelected(false);
        _picked.Clear();
        DrawLines(_picked);
        if (e.IsCanceled)
            Screen.ShowWord("");
        else
            Screen.Play(word);
    }

    private string Word => string.Concat(_picked.Select(static tile => tile.Letter));

    private void GrowHub(float size) => Hub.Place.ScaleTo(size, HubSeconds).Ease(Ease.OutBack).On(this);

    private IEnumerator<object?> PickWhenAtRest()
    {
        yield return Wait.Seconds(HesitationSeconds);
        if (Pick(StaySensitivity))
            DrawLines(_picked, _finger);
    }

    /// <returns>Whether there is a letter at the finger.</returns>
    private bool Pick(float sensitivity)
    {
        var tile = _tiles.MinBy(DistanceOf);
        if (tile is null || DistanceOf(tile) >= tile.Box!.Area.Width * sensitivity)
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

    private float DistanceOf(WordWheelTileViewModel tile) =>
        Vector2.Distance(tile.Place.LocalPosition.AsVector2(), _finger);

    /// <param name="finger">The line goes on to it.</param>
    private void DrawLines(IReadOnlyList<WordWheelTileViewModel> way, Vector2? finger = null)
    {
        List<Vector2> points = [.. way.Select(static tile => tile.Place.LocalPosition.AsVector2())];
        if (finger is { } end && points.Count > 0)
            points.Add(end);
        while (_lines.Count > Math.Max(points.Count - 1, 0))
        {
            _lines[^1].Destroy();
            _lines.RemoveAt(_lines.Count - 1);
        }
        for (var i = 0; i + 1 < points.Count; i++)
        {
            if (i == _lines.Count)
                _lines.Add(LineTemplate.Clone(Lines));
            Lay(_lines[i], points[i], points[i + 1]);
        }
    }

    private static void Lay(SceneObject line, Vector2 start, Vector2 end)
    {
        line.Box!.SizeDelta = new((end - start).Length() + LineWidth, LineWidth);
        line.Box.LocalPosition = new((start + end) / 2, 0);
        line.Box.LocalEuler = new(0, 0, float.RadiansToDegrees(MathF.Atan2(end.Y - start.Y, end.X - start.X)));
    }
}
