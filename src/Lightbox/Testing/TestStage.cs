using System.Numerics;

namespace Lightbox;

/// <summary>
/// Plays a screen without a window, as a player would: time goes on only in here, and touches go the way of real ones.
/// Each verb ends with a whole frame. Errors logged and not taken fail the test at the end.
/// </summary>
public sealed class TestStage : IDisposable
{
    internal const double FrameSeconds = 1 / 60.0;

    private const int ShortestSleep = 100;

    private readonly ManualClock _clock = new();
    private readonly List<LogEntry> _errors = [];
    private readonly List<string> _sounds = [];
    private readonly List<string> _pages = [];
    private readonly Dictionary<int, Vector2> _fingers = [];
    private readonly ManualResetEventSlim _news = new();
    private SceneObject? _screen;

    public TestStage(Device device, string? dataFolder = null)
    {
        HostLog.Written += Keep;
        Stage = new Stage(_clock, new Host(device, dataFolder));
        Stage.Context.Posted += _news.Set;
        Stage.Mixer.Started += clip => _sounds.Add(clip.Name);
        Stage.Host.Browser = page =>
        {
            _pages.Add(page);
            return true;
        };
        Stage.Host.Files = (_, _) =>
        {
            FileDialogs++;
            return ChosenFile;
        };
        Desktop = new TestDesktop(Stage);
    }

    /// <summary>So many seconds have passed, and their frame comes.</summary>
    internal event Action<double>? Passing;

    /// <summary>A finger goes down.</summary>
    internal event Action? Pressing;

    /// <summary>A frame has passed.</summary>
    internal event Action? Passed;

    /// <summary>Does what a window does within its frame, for who measures that.</summary>
    internal Action<Action> Work { get; set; } = static work => work();

    /// <summary>
    /// Whether time must stand still, since what lies beyond the stage isn't as far yet. Touches and keys don't wait for it,
    /// or they would meet what has come meanwhile.
    /// </summary>
    public Func<bool> IsHeld { get; set; } = static () => false;

    /// <summary>
    /// Whether others work on what they will tell the stage. It waits for them before and after each frame, so that no frame
    /// depends on how fast they are.
    /// </summary>
    public Func<bool> HasWorkers { get; set; } = static () => false;

    /// <summary>Something has come from outside, and whoever waited for it goes on with the next frame.</summary>
    public bool HasNews => Stage.Context.HasNews;

    public TestDesktop Desktop { get; }

    /// <summary>What the player chooses when he is asked for a file. He may take his time, and the system may have no dialog.</summary>
    public Task<string?> ChosenFile { get; set; } = Task.FromResult<string?>(null);

    /// <summary>How often he was asked.</summary>
    public int FileDialogs { get; private set; }

    public Stage Stage { get; }

    /// <summary>How long a finger takes from one place to another.</summary>
    internal int DragFrames { get; set; } = 10;

    /// <summary>Fingers touch the screen from now on, instead of a mouse.</summary>
    public bool UsesTouch { get; set; }

    /// <summary>What took the last tap, or the last key, and when on the real clock. Whoever presses a key means it.</summary>
    public (string Path, bool IsCostly, double Time)? LastInput { get; private set; }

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

    /// <summary>
    /// By name, or by a path such as Row/Action with whatever lies between; what lies on top first. Of the rows of a list it
    /// is the first that has it, and Row_03 only the third one. Throws when nothing on the screen is called so.
    /// </summary>
    public SceneObject Find(string name) =>
        StageSearch.FindInReach(Stage, StageSearch.Called(name)) ?? throw Problem($"No {name} is shown.");

    public bool Has(string name) =>
        StageSearch.Find(Stage, StageSearch.Called(name)) is not null || StageSearch.HasScreen(Stage, name);

    /// <summary>Nothing would be drawn until something happens.</summary>
    public bool IsResting => Stage.Rest > 0;

    /// <summary>Something that it shows is still on its way.</summary>
    public bool IsLoading => Stage.Content.IsLoading;

    /// <summary>The player can read it; a dialog's veil only dims it.</summary>
    public bool HasText(string text) =>
        StageSearch.Find(Stage, item => StageSearch.Says(item, text) && StageSight.IsInSight(Stage, item)) is not null;

    /// <summary>The text on an object, or the first below it.</summary>
    public string Text(string name) =>
        Find(name).Below<TextGraphic>().FirstOrDefault()?.Text ?? throw Problem($"{name} has no text.");

    /// <summary>It is there, and nothing lies over it. One of several that are called so is enough.</summary>
    public bool CanTap(string name) => StageSearch.FindTouchable(Stage, StageSearch.Called(name)) is not null;

    public bool CanTapText(string text) =>
        StageSearch.FindTouchable(Stage, item => StageSearch.Says(item, text)) is not null;

    /// <returns>False when something else came to lie under the finger before it was lifted, and took the tap.</returns>
    public bool Tap(string? name = null, string? text = null)
    {
        var target = text is null ? Find(name!) : FindText(text);
        Put(PointOn(target), finger: 0);
        // What costs something waits anew as soon as a finger is on it, which has its click all the same.
        var isTaken = target.Above<Costly>() is not null && Stage.Pointers.Clicks.IsOpen;
        var isHit = target.IsAlive() && (isTaken || StageTouch.WhatCovers(Stage, target) is null);
        Lift(finger: 0);
        // What comes with the very frame in which the finger is lifted takes the tap too.
        return isHit && !Stage.Pointers.Clicks.IsOpen;
    }

    /// <summary>Hits whatever lies there.</summary>
    public void Tap(Vector2 point)
    {
        Put(point, finger: 0);
        Lift(finger: 0);
    }

    /// <summary>The second tap hits whatever lies there then.</summary>
    /// <param name="meanwhile">Between both.</param>
    public void DoubleTap(string name, Action? meanwhile = null) => TapOn(name, new(0.5f), 2, meanwhile);

    /// <summary>Taps on one place, whatever comes to lie there.</summary>
    /// <param name="place">On the object: 0 is its lower left, 1 its upper right.</param>
    /// <param name="drift">The pixels by which the hand moves between two taps.</param>
    public void TapOn(string name, Vector2 place, int count, Action? meanwhile = null, Vector2 drift = default)
    {
        PointOn(Find(name));
        var area = StageTouch.AreaOf(Find(name));
        var point = area.Corner + area.Size * place;
        for (var i = 0; i < count; i++)
        {
            if (i > 0)
                meanwhile?.Invoke();
            Tap(point + drift * i);
        }
    }

    public void Hold(string name, float seconds = 1)
    {
        Put(name, finger: 0);
        Run(seconds);
        Lift(finger: 0);
    }

    /// <summary>Turns the wheel above an object; up and to the right are positive.</summary>
    public void Turn(string name, float notches, float across = 0)
    {
        var wheel = new Vector2(across, notches) * WindowInput.WheelNotch;
        Stage.Pointers.Add(new(PointerAction.Wheel, PointOn(Find(name)), Wheel: wheel));
        Touch();
    }

    /// <summary>Two fingers go down on an object and move apart, or together, until their distance has changed so much.</summary>
    public void Pinch(string name, float factor)
    {
        var center = PointOn(Find(name));
        var reach = new Vector2(Display.Dpi / 8, 0);
        Put(center - reach, finger: 0);
        Put(center + reach, finger: 1);
        for (var i = 1; i <= DragFrames; i++)
        {
            var now = reach * float.Lerp(1, factor, i / (float)DragFrames);
            Point(PointerAction.Move, center - now, finger: 0);
            Point(PointerAction.Move, center + now, finger: 1);
            Frame();
        }
        Point(PointerAction.Release, center - reach * factor, finger: 0);
        Point(PointerAction.Release, center + reach * factor, finger: 1);
        Touch();
    }

    /// <summary>The mouse comes to rest on an object, and presses nothing.</summary>
    public void PointAt(string name)
    {
        Point(PointerAction.Move, PointOn(Find(name)), finger: 0);
        Frame();
    }

    /// <summary>A finger goes down on an object and stays there; the one that taps has the number 0.</summary>
    public void Put(string name, int finger) => Put(PointOn(Find(name)), finger);

    public void Move(Vector2 by, int finger)
    {
        var start = _fingers[finger];
        for (var i = 1; i <= DragFrames; i++)
        {
            Point(PointerAction.Move, start + by * i / DragFrames, finger);
            Frame();
        }
    }

    public void Lift(int finger)
    {
        if (Finger.TakerOfClicks(Stage.Pointers.FindHit(new() { Position = _fingers[finger] })) is { } taker)
            LastInput = (taker.Path, taker.Get<Costly>() is not null, Stage.Time.RealNow);
        Point(PointerAction.Release, _fingers[finger], finger);
        Touch();
    }

    /// <summary>Lifts a finger and puts it on an object within one frame, as a quick hand does on a busy machine.</summary>
    public void Hop(string name, int finger)
    {
        var next = PointOn(Find(name));
        Point(PointerAction.Release, _fingers[finger], finger);
        Put(next, finger);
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

    /// <summary>Hits whatever lies there.</summary>
    public void Drag(Vector2 from, Vector2 to)
    {
        Put(from, finger: 0);
        Move(to - from, finger: 0);
        Lift(finger: 0);
    }

    /// <param name="repeats">How often it comes again while it stays down.</param>
    public void Press(Key key, int repeats = 0)
    {
        LastInput = ($"{key}", IsCostly: true, Stage.Time.RealNow);
        for (var i = 0; i <= repeats; i++)
            Stage.Keys.Press(new(key, IsRepeat: i > 0));
        Stage.Keys.Release(key);
        Touch();
    }

    /// <param name="repeats">How often it comes again while its key stays down.</param>
    public void Type(string text, int repeats = 0)
    {
        for (var i = 0; i <= repeats; i++)
            Stage.Keys.Type(text, isRepeat: i > 0);
        Touch();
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
            AwaitOthers();
            Pass(FrameSeconds);
        }
    }

    /// <summary>One that takes longer than usual, as on a slow machine or in a window that nobody sees.</summary>
    public void Frame(TimeSpan length)
    {
        AwaitOthers();
        Pass(length.TotalSeconds);
    }

    /// <summary>What goes on in the frame now takes so many seconds.</summary>
    internal void Delay(double seconds) => _clock.Advance(seconds);

    /// <summary>
    /// A frame in which no time passes, for whoever waits for something outside. It comes with news from there, or a moment
    /// later: others need the machine meanwhile.
    /// </summary>
    public void StandStill()
    {
        AwaitWorkers();
        if (!IsHeld())
            AwaitNews();
        Pass(0);
    }

    private void AwaitOthers()
    {
        AwaitWorkers();
        for (var patience = new Patience(); IsHeld(); StandStill())
            ThrowIfOver(patience);
    }

    private void AwaitWorkers()
    {
        var pause = new SpinWait();
        for (var patience = new Patience(); HasWorkers(); ThrowIfOver(patience))
        {
            // Most take less time than it would to fall asleep, and whoever has told something ends at once.
            if (pause.Count < ShortestSleep)
                pause.SpinOnce(sleep1Threshold: -1);
            else if (AwaitNews())
                pause.Reset();
        }
    }

    /// <returns>False when a moment has passed without any.</returns>
    private bool AwaitNews()
    {
        var hasCome = _news.Wait(millisecondsTimeout: 1);
        _news.Reset();
        return hasCome;
    }

    private void ThrowIfOver(Patience patience)
    {
        if (patience.IsOver())
            throw Problem("What time stands still for doesn't come to its end.");
    }

    private void Touch() => Pass(FrameSeconds);

    private void Pass(double seconds)
    {
        AwaitWorkers();
        _clock.Advance(seconds);
        Passing?.Invoke(seconds);
        AwaitWorkers();
        Work(Stage.RunFrame);
        for (var hasMore = !Stage.LongWork.IsOn; hasMore; )
        {
            // How fast this machine reads files must not matter.
            Stage.Content.WaitForFiles();
            AwaitWorkers();
            Work(() => hasMore = Stage.Content.RunAnswers());
        }
        Passed?.Invoke();
    }

    /// <summary>Writes a PNG file of the screen as it stands.</summary>
    public void Picture(string file) => Snapshot.Save(Stage, file);

    /// <summary>What the screen shows, one line for each thing.</summary>
    public string Describe() => StageDescription.Of(Stage);

    /// <summary>The texts that have too little room where they stand.</summary>
    public IEnumerable<string> CutTexts =>
        StageDescription
            .Of(Stage, hasTouches: false)
            .Split('\n')
            .Where(static line => line.Contains(TextGraphic.CutMark, StringComparison.Ordinal));

    /// <summary>The sounds that began since the last call, by their addresses.</summary>
    public string[] TakeSounds()
    {
        string[] taken = [.. _sounds];
        _sounds.Clear();
        return taken;
    }

    /// <summary>The pages of the web that were opened since the last call.</summary>
    public string[] TakePages()
    {
        string[] taken = [.. _pages];
        _pages.Clear();
        return taken;
    }

    /// <summary>The errors logged since the last call, which were expected.</summary>
    public string[] TakeErrors()
    {
        string[] taken = [.. _errors.Select(entry => entry.ToString())];
        _errors.Clear();
        return taken;
    }

    /// <returns>The same in one text, with the lines of code that threw something; none when nothing was logged.</returns>
    public string? ExplainErrors()
    {
        string[] errors =
        [
            .. _errors.Select(static entry =>
                entry.Kind == LogKind.Exception ? $"{entry}\n{entry.StackTrace}" : $"{entry}"
            ),
        ];
        _errors.Clear();
        return errors.Length == 0 ? null : $"Errors were logged:\n{string.Join('\n', errors)}";
    }

    public void Dispose()
    {
        Stage.Dispose();
        HostLog.Written -= Keep;
        if (ExplainErrors() is { } errors)
            throw new InvalidOperationException(errors);
    }

    private SceneObject FindText(string text) =>
        StageSearch.FindInReach(Stage, item => StageSearch.Says(item, text))
        ?? throw Problem($"No text \"{text}\" is shown.");

    private Vector2 PointOn(SceneObject target)
    {
        // Whoever pays has read for what, and what moves can't be hit.
        for (
            var left = 150;
            left > 0 && (target.Above<Costly>() is { Readiness: < 1 } || Settling.Holds(target));
            left--
        )
            Frame();
        return StageTouch.WhatCovers(Stage, target) is { } why
            ? throw Problem($"{target.Path} can't be touched: {why}.")
            : StageTouch.CenterOf(target);
    }

    private void Put(Vector2 point, int finger)
    {
        Pressing?.Invoke();
        Point(PointerAction.Press, point, finger);
        Touch();
    }

    private void Point(PointerAction action, Vector2 position, int finger)
    {
        _fingers[finger] = position;
        Stage.Pointers.Add(new(action, position, finger, IsTouch: UsesTouch));
    }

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
