using System.Numerics;
using System.Runtime.InteropServices;

namespace Lightbox;

/// <summary>
/// What the stage shows, in the order in which it is drawn; pointers meet it in reverse. Cameras come by depth, then
/// overlays; within one of them sorting layer, order and place in the tree decide.
/// </summary>
internal sealed class Composition(Stage stage)
{
    private readonly List<Part> _parts = [];
    private readonly List<View> _views = [];
    private int _structureSeen = -1;
    private int _changesSeen = -1;
    private int _structureNumbered = -1;
    private int _numbering;
    private int _numbered;

    public List<Canvas> Canvases { get; } = [];
    public List<Camera> Cameras { get; } = [];

    /// <summary>The screen, or a camera's part of it, has another size, or a canvas has another camera.</summary>
    public event Action? Resized;

    /// <summary>From the lowest to the topmost.</summary>
    public ReadOnlySpan<View> Views
    {
        get
        {
            if (_changesSeen != stage.Changes)
                Refresh();
            return CollectionsMarshal.AsSpan(_views);
        }
    }

    /// <summary>Counts everything that is shown from the lowest to the topmost; -1 for what isn't.</summary>
    public int DepthOf(Graphic graphic)
    {
        if (_structureNumbered != stage.Structure)
        {
            _structureNumbered = stage.Structure;
            _numbering++;
            _numbered = 0;
            foreach (ref readonly var view in Views)
                Number(view.Top, view.Camera);
        }
        return graphic.Numbered.Numbering == _numbering ? graphic.Numbered.Depth : -1;
    }

    /// <summary>From an object's own space to the pixels in which a camera, or none, shows it.</summary>
    public static Matrix4x4 ToScreen(SceneObject item, Camera? camera)
    {
        // Not by way of the world: the pixels of a canvas must not depend on where its camera stands.
        var toTop = Matrix4x4.Identity;
        for (var at = item; ; at = at.Parent)
        {
            if (at.Canvas is { FillsView: true } canvas)
            {
                return camera is null || camera == canvas.ShownBy
                    ? toTop * canvas.ToScreen
                    : toTop * canvas.ToWorld * camera.WorldToScreen;
            }
            toTop *= at.Place.Local;
            if (at.Parent is null)
                return camera is null ? toTop : toTop * camera.WorldToScreen;
        }
    }

    /// <summary>The camera through which one sees something that stands in the world.</summary>
    public Camera? TopmostFor(SceneObject item) =>
        Cameras.Where(camera => camera.Shows(item)).MaxBy(camera => camera.Depth);

    /// <summary>The canvases of a camera follow its place, and the size of its view.</summary>
    public void Refit(Camera camera)
    {
        foreach (var canvas in Canvases)
        {
            if (canvas.ShownBy == camera)
                canvas.Place.MarkMoved();
        }
    }

    public void RefitAll()
    {
        foreach (var canvas in Canvases)
            canvas.Place.MarkMoved();
        stage.MarkChanged();
        Listeners.Call(Resized);
    }

    private void Refresh()
    {
        if (_structureSeen != stage.Structure)
        {
            _structureSeen = stage.Structure;
            _parts.Clear();
            var place = 0;
            foreach (var root in stage.Roots)
                List(root, isLoose: true, ref place);
            _parts.Sort();
        }
        _changesSeen = stage.Changes;
        _views.Clear();
        foreach (var part in _parts)
            _views.Add(ViewOf(part));
    }

    private void List(SceneObject item, bool isLoose, ref int place)
    {
        if (!item.IsActive || item.Hidden || item.Canvas is { Enabled: false })
            return;
        place++;
        if (item.Canvas is { IsSeparate: true } canvas)
            Add(item, canvas, place);
        else if (isLoose && item.Get<Graphic>() is not null)
            AddToCameras(item, canvas: null, place);
        isLoose &= item.Canvas is null && item.Get<Graphic>() is null;
        foreach (var child in item.Children)
            List(child, isLoose, ref place);
    }

    private void Add(SceneObject item, Canvas canvas, int place)
    {
        if (canvas.Root is { Mode: CanvasMode.World })
            AddToCameras(item, canvas, place);
        else if (canvas.ShownBy is not { } camera)
            Add(item, canvas, camera: null, place);
        else if (camera.IsOn && camera.Shows(item))
            Add(item, canvas, camera, place);
    }

    private void Add(SceneObject item, Canvas? canvas, Camera? camera, int place) =>
        _parts.Add(new(item, canvas, camera, camera is null ? 0 : Cameras.IndexOf(camera), place));

    private void AddToCameras(SceneObject item, Canvas? canvas, int place)
    {
        foreach (var camera in Cameras)
        {
            if (camera.Shows(item))
                Add(item, canvas, camera, place);
        }
    }

    private static View ViewOf(Part part) =>
        new(part.Top, part.Canvas, part.Camera, ToScreen(part.Top, part.Camera), part.Camera?.PixelArea);

    private void Number(SceneObject item, Camera? camera)
    {
        foreach (var component in item.Components)
        {
            if (component is Graphic { Enabled: true } graphic && item.IsShownBy(camera))
                graphic.Numbered = (_numbered++, _numbering);
        }
        foreach (var child in item.Children)
        {
            if (child.GoesWithParent)
                Number(child, camera);
        }
    }
}
