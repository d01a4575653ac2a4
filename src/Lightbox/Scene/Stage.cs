using System.Collections;
using System.Reflection;

namespace Lightbox;

/// <summary>
/// Everything that lives and the frame that moves it. One stage is current at a time; what has no parent stands on it.
/// Belongs to the thread that made it.
/// </summary>
public sealed class Stage : IDisposable
{
    // Whoever steps looks at something: that often is enough while nothing changes.
    private const double SecondsBetweenLooks = 0.1;

    private const int HurriedRate = 240;

    private static Stage? _current;

    private readonly Stage? _previous = _current;
    private readonly SynchronizationContext? _previousContext = SynchronizationContext.Current;
    private int _structureAtStart;
    private int _changesAtStart;
    private double _rest;
    private double _nextPicture;
    private bool _isStill = true;

    public Stage(IClockSource clock, Host host)
    {
        Host = host;
        Display = new DisplayState(host.Device);
        Notices = new AppNotices(this);
        Composition = new Composition(this);
        Pointers = new PointerSystem(this);
        Layout = new LayoutSystem(this);
        Starts = new Starts(Layout.Settle);
        // Whoever hears of another size asks the current stage for it.
        Display.Resized += MakeCurrent;
        Display.Resized += Composition.RefitAll;
        Time = new FrameTime(clock);
        LongWork = new LongWork(Time);
        Mixer = new Mixer(clock);
        Routines = new Routines(Time);
        Tweens = new TweenRunner(Time);
        Content = new ContentSystem(Context);
        Files = FileContent.AddTo(Content, ContentFolders.All);
        Texts = new TextSystem(Content, Files);
        MakeCurrent();
    }

    public static Stage Current => _current ?? throw new InvalidOperationException("No stage has been made yet.");

    public ObjectList Roots => new(RootList);

    internal Host Host { get; }
    internal DisplayState Display { get; }
    internal AppNotices Notices { get; }
    internal ContentSystem Content { get; }
    internal FolderLocator Files { get; }
    internal TextSystem Texts { get; }
    internal Composition Composition { get; }
    internal IClipboard Clipboard { get; set; } = new OwnClipboard();
    internal KeyboardState Keys { get; } = new();
    internal SelectionState Selection { get; } = new();
    internal PointerSystem Pointers { get; }
    internal LayoutSystem Layout { get; }
    internal List<SceneObject> RootList { get; } = [];
    internal FrameTime Time { get; }
    internal StageContext Context { get; } = new();

    /// <summary>Does something with the next frame. May be called on any thread.</summary>
    public void Post(Action work) => Context.Post(_ => work(), null);

    /// <summary>
    /// Does long work without stopping the picture: as many of its parts a frame as there is time for. Until all are done,
    /// nobody on the stage is told anything; only what moves moves on.
    /// </summary>
    public Task DoInParts(IEnumerable parts) => LongWork.Begin(parts);

    /// <summary>The player wants to go there, though the app is open already.</summary>
    public void OpenLink(string link) => Notices.OpenedByLink(link);

    internal LongWork LongWork { get; }
    internal Routines Routines { get; }
    internal TweenRunner Tweens { get; }
    internal Movers Movers { get; } = new();
    internal Mixer Mixer { get; }

    /// <summary>Of what only has to look different; every run of a program goes the same way.</summary>
    internal Random Chance { get; } = new(1);
    internal Starts Starts { get; }
    internal Steppers Steps { get; } = new(static component => ((IStep)component).Step());
    internal Steppers LateSteps { get; } = new(static component => ((ILateStep)component).LateStep());

    /// <summary>Everything has its place: whoever shows the stage draws it now.</summary>
    internal event Action? Drawing;

    /// <summary>Counts what may have changed the picture; while it stands still, there is nothing to draw.</summary>
    internal int Changes { get; private set; }

    /// <summary>Counts the changes of what there is to show, and in which order.</summary>
    internal int Structure { get; private set; }

    /// <summary>Whatever is put on it now ends at once.</summary>
    internal bool IsClosing { get; private set; }

    /// <summary>Something goes on even if nothing comes from outside.</summary>
    internal bool IsBusy =>
        !Starts.IsEmpty
        || !Tweens.IsEmpty
        || !Movers.IsEmpty
        || Context.HasWork
        || LongWork.IsOn
        || Keys.HasWork
        || Pointers.IsBusy
        || _structureAtStart != Structure;

    /// <summary>The seconds after which another frame is due even if nothing comes from outside.</summary>
    internal double Rest
    {
        get
        {
            if (IsBusy || _changesAtStart != Changes)
                return 0;
            var rest = Math.Min(Routines.Rest, Math.Max(Time.WakesAt - Time.RealNow, 0));
            return Steps.IsEmpty && LateSteps.IsEmpty ? rest : Math.Min(rest, SecondsBetweenLooks);
        }
    }

    /// <summary>Frames a second that the window aims at now.</summary>
    internal int Rate => Time.IsHurried && (Context.HasWork || LongWork.IsOn) ? HurriedRate : Time.TargetRate;

    /// <summary>One whole frame; the order of its steps is what all components rely on.</summary>
    public void RunFrame()
    {
        MakeCurrent();
        if (LongWork.IsOn)
        {
            Time.Advance(_rest);
            Mixer.Pass(Time.RealDelta);
            LongWork.GoOn();
            Move();
            Show();
            return;
        }
        Context.BeginFrame();
        Time.Advance(_rest);
        if (Keys.HasWork || Pointers.IsBusy)
            Time.LastInput = Time.RealNow;
        if (Keys.HasWork)
            Time.LastTap = Time.RealNow;
        _changesAtStart = Changes;
        Mixer.Pass(Time.RealDelta);
        Keys.BeginFrame(Pointers.IsDeaf);
        StartNewOnes();
        Steps.Run(to: PointerSystem.Order);
        Pointers.Step();
        Steps.Run(from: PointerSystem.Order);
        Context.RunPosted();
        Routines.RunDue();
        Move();
        LateSteps.Run();
        StartNewOnes();
        Show();
        Routines.RunEndOfFrame();
        _rest = Rest;
    }

    /// <summary>
    /// Puts a copy of the template on the stage. Unless it is added, what stood there goes first, but for the roots that
    /// are kept across scenes.
    /// </summary>
    public SceneObject OpenScene(SceneObject template, bool add = false)
    {
        if (!add)
        {
            foreach (var root in RootList.Where(static root => !root.KeepAcrossScenes).ToArray())
                root.Destroy();
        }
        return template.Clone(null);
    }

    /// <summary>The object of that name nearest to the roots, active or not.</summary>
    public SceneObject? Find(string name) => SceneObject.Nearest(RootList, name);

    /// <summary>Calls a method that takes one text on the object of that name; says whether there was one.</summary>
    public bool Send(string name, string method, string text)
    {
        const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        foreach (var component in Find(name)?.GetAll<Component>() ?? [])
        {
            if (component.GetType().GetMethod(method, Any, [typeof(string)]) is not { } receiver)
                continue;
            receiver.Invoke(component, BindingFlags.DoNotWrapExceptions, binder: null, [text], culture: null);
            return true;
        }
        HostLog.Error($"Nothing called {name} takes the message {method}");
        return false;
    }

    /// <summary>No frame comes from here on: whoever still waits for something doesn't go on.</summary>
    public void EndFrames()
    {
        Context.End();
        if (_current == this)
            SynchronizationContext.SetSynchronizationContext(StageContext.Ended);
    }

    public void Dispose()
    {
        IsClosing = true;
        EndFrames();
        foreach (var root in RootList.ToArray().Reverse())
            root.Destroy();
        // Stages may end in any order.
        while (_current is { IsClosing: true } ended)
        {
            _current = ended._previous;
            SynchronizationContext.SetSynchronizationContext(ended._previousContext);
        }
    }

    /// <summary>Programs that play several stages change between them from frame to frame.</summary>
    internal void MakeCurrent()
    {
        _current = this;
        SynchronizationContext.SetSynchronizationContext(Context);
    }

    private void Show()
    {
        Layout.Settle();
        Texts.TellBeforeRender();
        // Frames that hurry come faster than anybody sees.
        if (Time.IsHurried && Time.RealNow < _nextPicture)
            return;
        _nextPicture = Time.RealNow + 1.0 / Time.TargetRate;
        Drawing?.Invoke();
    }

    private void Move()
    {
        var (delta, realDelta) = (Time.Delta, Time.RealDelta);
        // What sets off after a rest begins with one frame, not with all the time that has passed.
        if (_isStill)
            Time.ShortenDelta();
        Tweens.Step();
        Movers.Step();
        _isStill = Tweens.IsEmpty && Movers.IsEmpty;
        (Time.Delta, Time.RealDelta) = (delta, realDelta);
    }

    // What was made since the last time shows from now on.
    private void StartNewOnes()
    {
        Starts.RunRound();
        if (_structureAtStart != Structure)
            MarkRestructured();
        _structureAtStart = Structure;
    }

    internal void MarkChanged() => Changes++;

    /// <summary>For what is shared by everything that is shown, and may be set up before there is a stage.</summary>
    internal static void MarkCurrentChanged() => _current?.MarkChanged();

    internal void MarkRestructured()
    {
        Structure++;
        Changes++;
    }

    internal void Join(Component component)
    {
        MarkRestructured();
        if (component.Type.Steps)
            Steps.Add(component);
        if (component.Type.LateSteps)
            LateSteps.Add(component);
        if (component.Type.HearsBoxChanges)
            Layout.Listen(component);
        if (!component.HasStarted)
            Starts.Add(component);
    }

    internal void Leave(Component component)
    {
        MarkRestructured();
        if (component.Type.Steps)
            Steps.Remove(component);
        if (component.Type.LateSteps)
            LateSteps.Remove(component);
        if (component.Type.HearsBoxChanges)
            Layout.StopListening(component);
    }
}
