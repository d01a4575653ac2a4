using System.Numerics;

namespace Lightbox;

/// <summary>
/// Shows the tree below its object. The outermost canvas of a tree fills the screen or its camera's view, unless it
/// stands in the world; one inside another belongs to it and can at most be sorted by itself.
/// </summary>
public sealed class Canvas : Component
{
    [Set]
    public CanvasMode Mode
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public Camera? Camera
    {
        get => field.OrNull();
        set
        {
            if (Change(ref field, value) && IsOn)
                Object.Stage!.Composition.RefitAll();
        }
    }

    /// <summary>How far before its camera it lies.</summary>
    [Set]
    public float PlaneDistance
    {
        get;
        set => Change(ref field, value);
    } = 100;

    /// <summary>Inside another canvas: is drawn by its own layer and order instead of its place in the tree.</summary>
    [Set]
    public bool OwnSorting
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public string SortingLayer
    {
        get => NumberedNames.SortingLayers.NameOf(SortingLayerId) ?? "";
        set =>
            SortingLayerId = NumberedNames.SortingLayers.Find(value)
                ?? throw new ArgumentException($"there is no sorting layer {value}");
    }

    public int SortingLayerId
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public int SortingOrder
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Pixels for each unit of the canvas.</summary>
    [Set]
    public float Scale
    {
        get;
        set
        {
            if (value > 0)
                Change(ref field, value);
        }
    } = 1;

    /// <summary>Pixels of a sprite for each unit of the canvas, when the sprite itself counts 100.</summary>
    [Set]
    public float PixelsPerUnit
    {
        get;
        set => Change(ref field, value);
    } = 100;

    /// <summary>The outermost canvas above, or this one.</summary>
    public Canvas Root => Object.Parent?.Above<Canvas>()?.Root ?? this;

    /// <summary>The screen decides where it is and how large.</summary>
    internal bool FillsView => Mode != CanvasMode.World && Object.Stage is not null && Root == this;

    /// <summary>The camera that shows it, the topmost one of several; none for an overlay.</summary>
    internal Camera? ShownBy =>
        Root switch
        {
            { Mode: CanvasMode.Overlay } => null,
            { Mode: CanvasMode.World, Camera: null } root => Object.Stage?.Composition.TopmostFor(root.Object),
            var root => root.Camera,
        };

    /// <summary>The frame in which it came. What lies over something it covers has come later.</summary>
    internal int CameIn { get; private set; }

    /// <summary>Drawn apart from the tree above it.</summary>
    internal bool IsSeparate => OwnSorting || Root == this;

    internal Vector2 Size => ViewPixels.Size / Scale;

    internal Matrix4x4 ToWorld =>
        ShownBy is { } camera
            ? Matrix4x4.CreateScale(Scale / camera.PixelsPerUnit)
                * Matrix4x4.CreateTranslation(0, 0, PlaneDistance)
                * camera.ToWorldSpace
            : ToScreen;

    /// <summary>From a canvas that fills its view to the pixels of the screen.</summary>
    internal Matrix4x4 ToScreen =>
        Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateTranslation(new(ViewPixels.Center, 0));

    private Area ViewPixels =>
        ShownBy?.PixelArea ?? new(0, 0, Object.Stage!.Display.Width, Object.Stage.Display.Height);

    protected override void OnCreated() => CameIn = Clock.Frame;

    protected override void OnEnabled()
    {
        Object.Stage!.Composition.Canvases.Add(this);
        Refit();
    }

    protected override void OnDisabled()
    {
        Object.Stage!.Composition.Canvases.Remove(this);
        Refit();
    }

    protected override void OnParentChanged() => Refit();

    /// <summary>Its view may have changed.</summary>
    internal void Refit()
    {
        Place.MarkMoved();
        Object.Stage?.MarkRestructured();
    }

    /// <returns>True when it has an object that shows the difference; settings are made before.</returns>
    private bool Change<T>(ref T value, T wanted)
    {
        if (EqualityComparer<T>.Default.Equals(value, wanted))
            return false;
        value = wanted;
        if (Object is null)
            return false;
        Refit();
        return true;
    }
}
