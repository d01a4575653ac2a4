namespace Lightbox;

/// <summary>
/// A node of the tree on the stage: a name, a place, components, and children of which the last lies on top. What is
/// put below a destroyed object shares its end.
/// </summary>
public sealed partial class SceneObject : StageItem
{
    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = [];
    private string _name;
    private bool _ending;

    public SceneObject(string name, SceneObject? parent = null, bool box = true)
        : this(name, parent is null ? Stage.Current : parent.Stage, box)
    {
        Layer = parent?.Layer ?? 0;
        Join(parent);
        FollowActivity();
    }

    internal SceneObject(string name, Stage? stage, bool box)
    {
        _name = name;
        Stage = stage;
        Born = stage?.Starts.Round ?? 0;
        Place = box ? new Box() : new Placement();
        Attach(Place);
    }

    public override string Name
    {
        get => _name;
        set
        {
            if (!IsDestroyed)
                _name = value;
        }
    }

    public SceneObject? Parent { get; private set; }
    public ObjectList Children => new(_children);
    public Placement Place { get; }
    public Box? Box => Place as Box;

    /// <summary>Decides which cameras show it. At first that of its parent.</summary>
    public int Layer
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Stage?.MarkRestructured();
        }
    }

    /// <summary>No other camera shows it, whatever its layer. What lies below it doesn't care.</summary>
    public Camera? OnlyCamera
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Stage?.MarkRestructured();
        }
    }

    /// <summary>Neither drawn nor touched, with all below it; everything there runs as usual.</summary>
    public bool Hidden
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Stage?.MarkRestructured();
        }
    }

    public string Tag { get; set; } = "";
    public bool KeepAcrossScenes { get; set; }

    /// <summary>A template never runs; it is there to be asked and cloned.</summary>
    public bool IsTemplate => Stage is null;

    /// <summary>The names from the root down to this object, with slashes between them.</summary>
    public string Path => Parent is null ? Name : $"{Parent.Path}/{Name}";

    /// <summary>Its place among its siblings; beyond the last means the last.</summary>
    public int Order
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Ends || Siblings is not { } siblings)
                return;
            var place = Math.Clamp(value, 0, siblings.Count - 1);
            // Nothing has to be drawn anew for what is in its place already.
            if (siblings[place] == this)
                return;
            siblings.Remove(this);
            siblings.Insert(place, this);
            TellRestructured();
        }
    }

    /// <summary>Its own flag: it runs and shows while all objects above it are active too.</summary>
    public bool Active
    {
        get;
        set
        {
            if (field == value || Ends)
                return;
            field = value;
            FollowActivity();
        }
    } = true;

    public bool IsActive { get; private set; }

    internal Stage? Stage { get; }

    /// <summary>A component above made it, and makes another one in each copy of the tree.</summary>
    internal bool IsRemade { get; set; }

    /// <summary>What it was in the template that it was made of.</summary>
    internal SceneObject? Origin { get; set; }

    /// <summary>How many objects lie above it.</summary>
    internal int Generation => Parent is null ? 0 : Parent.Generation + 1;

    internal List<Component> Components => _components;

    /// <summary>The round of starts that came next when this was made; it isn't drawn before.</summary>
    internal int Born { get; }

    /// <summary>The canvas on this very object.</summary>
    internal Canvas? Canvas { get; private set; }

    /// <summary>Not before the frame in which it starts.</summary>
    internal bool IsShown => IsActive && Born != Stage!.Starts.Round;

    /// <summary>The camera, or the screen where there is none, shows what it has itself.</summary>
    internal bool IsShownBy(Camera? camera) => IsShown && camera?.Shows(this) != false;

    /// <summary>Drawn and touched along with its parent: it is on, and no canvas with a view of its own.</summary>
    internal bool GoesWithParent => IsActive && !Hidden && Canvas is null or { Enabled: true, IsSeparate: false };

    private bool Ends => IsDestroyed || _ending;

    // The root of a template has none.
    private List<SceneObject>? Siblings => Parent?._children ?? Stage?.RootList;

    public void MoveTo(SceneObject? parent, bool keepWorld = false)
    {
        if (Ends || parent == Parent)
            return;
        if (parent is not null && parent.Stage != Stage)
            throw new InvalidOperationException($"{Path} can't move between a template and the stage: clone it.");
        if (Holds(parent))
            throw new InvalidOperationException($"{Path} can't move below itself.");
        var world = Place.World;
        Siblings?.Remove(this);
        TellRestructured();
        Join(parent);
        if (keepWorld)
            Place.World = world;
        FollowActivity();
        using var below = new Borrowed<Component>();
        Gather(below.List);
        foreach (var component in below.List)
            component.TellParentChanged();
    }

    public T Add<T>()
        where T : Component, new() => (T)Add(new T());

    public Component Add(Type type) => Add(ComponentType.Of(type).Create());

    /// <summary>
    /// Copies a template or a live object with all below it. When this returns, the components of the copy have been
    /// created and, where they are on, enabled; it starts before the next layout, and shows.
    /// </summary>
    public SceneObject Clone(SceneObject? parent, bool keepWorld = false) => Clone(parent, new Cloner(), keepWorld);

    internal SceneObject Clone(SceneObject? parent, Cloner cloner, bool keepWorld = false)
    {
        var copy = cloner.Copy(this, parent is null ? Stage.Current : parent.Stage);
        if (IsTemplate && parent is { Layer: not 0 })
            copy.TakeLayer(parent.Layer);
        copy.Join(parent);
        if (keepWorld)
            copy.Place.World = Place.World;
        copy.FollowActivity();
        return copy;
    }

    public override void Destroy()
    {
        if (Ends)
            return;
        using var below = new Borrowed<SceneObject>();
        GatherObjects(below.List);
        foreach (var item in below.List)
            item._ending = true;
        FollowActivity();
        for (var i = below.List.Count - 1; i >= 0; i--)
            below.List[i].End();
        TellRestructured();
    }

    internal void Forget(Component component)
    {
        _components.Remove(component);
        if (component == Canvas)
        {
            Canvas = Get<Canvas>();
            Place.MarkMoved();
        }
    }

    /// <summary>Hangs a new object below its parent, before anything runs.</summary>
    internal void Join(SceneObject? parent)
    {
        Parent = parent;
        Siblings?.Add(this);
        Place.MarkMoved();
        TellRestructured();
    }

    internal void Attach(Component component)
    {
        _components.Add(component);
        component.Attach(this, ComponentType.Of(component.GetType()));
        Canvas ??= component as Canvas;
    }

    private Component Add(Component component)
    {
        if (component is Placement)
            throw new InvalidOperationException("A placement is made with its object.");
        Attach(component);
        if (Ends)
            component.Destroy();
        else
            component.Wake();
        return component;
    }

    // Wakes or puts to sleep what came on or went off with this object, after all flags tell the new state.
    private void FollowActivity()
    {
        // What is just being copied stands nowhere yet.
        if (Parent?.Ends ?? Stage is { IsClosing: true, RootList: var roots } && roots.Contains(this))
            Destroy();
        using var changed = new Borrowed<Component>();
        Spread(Stage is not null && (Parent?.IsActive ?? true), changed.List);
        if (changed.List.Count == 0)
            return;
        TellRestructured();
        if (IsActive)
        {
            foreach (var component in changed.List)
                component.Wake();
            return;
        }
        for (var i = changed.List.Count - 1; i >= 0; i--)
        {
            // A component may have switched the object on again.
            if (changed.List[i].Object.IsActive)
                continue;
            changed.List[i].Sleep();
            changed.List[i].StopAllRoutines();
        }
    }

    // A template that names no layer is shown wherever it is put.
    private void TakeLayer(int layer)
    {
        if (Layer != 0)
            return;
        Layer = layer;
        foreach (var child in _children)
            child.TakeLayer(layer);
    }

    // The children above or beside it have to be arranged and drawn anew.
    private void TellRestructured()
    {
        Stage?.MarkRestructured();
        if (Parent is { IsActive: true, Box: { } box })
            LayoutPass.Mark(box);
    }

    private void Spread(bool above, List<Component> changed)
    {
        var on = above && Active && !Ends;
        if (on == IsActive)
            return;
        IsActive = on;
        changed.AddRange(_components);
        foreach (var child in _children)
            child.Spread(on, changed);
    }

    private void End()
    {
        // A component that ends may take others with it.
        for (var i = _components.Count - 1; i >= 0; i = Math.Min(i, _components.Count) - 1)
            _components[i].End();
        IsDestroyed = true;
        Siblings?.RemoveAt(Siblings.LastIndexOf(this));
    }

    private void Gather(List<Component> found)
    {
        found.AddRange(_components);
        foreach (var child in _children)
            child.Gather(found);
    }

    private void GatherObjects(List<SceneObject> found)
    {
        found.Add(this);
        foreach (var child in _children)
            child.GatherObjects(found);
    }
}
