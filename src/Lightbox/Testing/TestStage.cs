using System.Numerics;

namespace Lightbox;

/// <summary>
/// Plays a screen without a window, as a player would: time goes on only in here, and touches go the way of real ones.
/// Each verb ends with a whole frame. Errors logged and not taken fail the test at the end.
/// </summary>
public sealed class TestStage : IDisposable
{
    private const double FrameSeconds = 1 / 60.0;
    private const int DragFrames = 10;

    private readonly ManualClock _clock = new();
    private readonly List<LogEntry> _errors = [];
    private readonly List<string> _sounds = [];
    private SceneObject? _screen;

    public TestStage(Device device, string? dataFolder = null)
    {
        HostLog.Written += Keep;
        Stage = new Stage(_clock, new Host(device, dataFolder));
        Stage.Mixer.Started += clip => _sounds.Add(clip.Name);
    }

    public Stage Stage { get; }

    /// <summary>A canvas over the whole screen, in units of the design.</summary>
    public SceneObject Screen => _screen ??= DesignScreen.Make();

    /// <summary>
    /// Puts an instance of a template on the screen; one with canvases of its own stands beside it. It is set up before it
    /// starts.
    /// </summary>
    public SceneObject Show(string address, Action<SceneObject>? setUp = null)
    {
        var template = Content.Load<SceneObject>(address).WaitInPlace()
            ?? throw Problem($"There is no template {address}.");
        var instance = template.Clone(DesignScreen.IsNeededFor(template) ? Screen : null);
        setUp?.Invoke(instance);
        Frame();
        return instance;
    }

    /// <summary>By name or by path, what lies on top first; throws when nothing on the screen is called so.</summary>
    public SceneObject Find(string name) => Look(item => Matches(item, name)) ?? throw Problem($"No {name} is shown.");

    public bool Has(string name) => Look(item => Matches(item, name)) is not null;

    /// <summary>The text on an object, or the first below it.</summary>
    public string Text(string name) =>
        Find(name).Below<TextGraphic>().FirstOrDefault()?.Text ?? throw Problem($"{name} has no text.");

    public void Tap(string? name = null, string? text = null)
    {
        var target = text is null
            ? Find(name!)
            : Look(item => item.Get<TextGraphic>()?.Text == text) ?? throw Problem($"No text \"{text}\" is shown.");
        var point = PointOn(target);
        Point(PointerAction.Press, point);
        Frame();
        Point(PointerAction.Release, point);
        Frame();
    }

    /// <summary>Drags an object to another one: to its centre, or to a point counted from its lower left.</summary>
    public void Drag(string name, string to, Vector2? at = null)
    {
        var target = Find(to);
        var center = StageTouch.CenterOf(target);
        if (at is { } point && target.Box is { } box)
        {
            var camera = target.Above<Canvas>()?.ShownBy;
            center = Vector2.Transform(box.Area.Corner + point, Composition.ToScreen(target, camera).Flatten());
        }
        var start = PointOn(Find(name));
        Drag(start, center);
    }

    /// <summary>Drags an object by a number of pixels.</summary>
    public void Drag(string name, Vector2 by)
    {
        var start = PointOn(Find(name));
        Drag(start, start + by);
    }

    public void Press(Key key)
    {
        Stage.Keys.Press(new(key));
        Stage.Keys.Release(key);
        Frame();
    }

    public void Type(string text)
    {
        Stage.Keys.Type(text);
        Frame();
    }

    public void Run(float seconds) => Frame((int)Math.Round(seconds / FrameSeconds));

    public void RunUntil(Func<bool> done, float seconds = 10)
    {
        for (var left = (int)(seconds / FrameSeconds); !done(); left--)
        {
            if (left == 0)
                throw Problem($"It has not happened within {seconds} seconds.");
            Frame();
        }
    }

    public void Frame(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            _clock.Advance(FrameSeconds);
            Stage.RunFrame();
            // How fast this machine reads files must not matter.
            Stage.Content.WaitForFiles();
        }
    }

    /// <summary>Writes a PNG file of the screen as it stands.</summary>
    public void Picture(string file) => Snapshot.Save(Stage, file);

    /// <summary>What the screen shows, one line for each thing.</summary>
    public string Describe() => StageDescription.Of(Stage);

    /// <summary>The sounds that began since the last call, by their addresses.</summary>
    public string[] TakeSounds()
    {
        string[] taken = [.. _sounds];
        _sounds.Clear();
        return taken;
    }

    /// <summary>The errors logged since the last call, which were expected.</summary>
    public string[] TakeErrors()
    {
        string[] taken = [.. _errors.Select(entry => entry.ToString())];
        _errors.Clear();
        return taken;
    }

    public void Dispose()
    {
        Stage.Dispose();
        HostLog.Written -= Keep;
        if (_errors.Count > 0)
            throw new InvalidOperationException($"Errors were logged:\n{string.Join('\n', TakeErrors())}");
    }

    private static bool Matches(SceneObject item, string name) =>
        item.Name == name || name.Contains('/') && $"/{item.Path}".EndsWith($"/{name}", StringComparison.Ordinal);

    // In each view the first in the tree, in the topmost view that has one.
    private SceneObject? Look(Predicate<SceneObject> isWanted)
    {
        var views = Stage.Composition.Views;
        for (var i = views.Length - 1; i >= 0; i--)
        {
            if (Look(views[i].Top, isWanted) is { } found)
                return found;
        }
        return null;
    }

    private static SceneObject? Look(SceneObject item, Predicate<SceneObject> isWanted)
    {
        if (isWanted(item))
            return item;
        foreach (var child in item.Children)
        {
            if (child.GoesWithParent && Look(child, isWanted) is { } found)
                return found;
        }
        return null;
    }

    private Vector2 PointOn(SceneObject target) =>
        StageTouch.WhatCovers(Stage, target) is { } why
            ? throw Problem($"{target.Path} can't be touched: {why}.")
            : StageTouch.CenterOf(target);

    private void Drag(Vector2 from, Vector2 to)
    {
        Point(PointerAction.Press, from);
        Frame();
        for (var i = 1; i <= DragFrames; i++)
        {
            Point(PointerAction.Move, Vector2.Lerp(from, to, i / (float)DragFrames));
            Frame();
        }
        Point(PointerAction.Release, to);
        Frame();
    }

    private void Point(PointerAction action, Vector2 position) => Stage.Pointers.Add(new(action, position));

    // What was logged is often the reason, and must not take the place of the problem when the stage ends.
    private InvalidOperationException Problem(string text)
    {
        var logged = _errors.Count == 0 ? "" : $"\nLogged was:\n{string.Join('\n', TakeErrors())}";
        return new($"{text}{logged}\nShown is:\n{Describe()}");
    }

    private void Keep(LogEntry entry)
    {
        if (entry.Kind is LogKind.Error or LogKind.Exception)
            _errors.Add(entry);
    }
}
