using System.Numerics;

namespace Lightbox;

/// <summary>
/// Lets the canvas on its object be touched; without one nothing on it is. It goes through the same tree, in the same
/// places, as the drawing.
/// </summary>
public class CanvasRaycaster : Component
{
    /// <summary>The camera that shows the canvas; none for an overlay.</summary>
    public Camera? Camera => Object.Canvas?.ShownBy;

    /// <summary>Adds what lies below the event's position, in no order.</summary>
    public virtual void Raycast(PointerEvent eventData, List<Hit> resultAppendList)
    {
        if (Object.Canvas is { IsOn: true })
            Search(Object, Composition.ToScreen(Object, Camera), eventData.Position, resultAppendList);
    }

    /// <summary>A touch of this point of the screen reaches the graphic, unless something else lies over it.</summary>
    protected bool IsTouched(Graphic graphic, Vector2 screen) =>
        graphic.Box is { } box
        && box.TryLocalPoint(screen, Camera, out var local)
        && IsTouched(graphic, box, local, screen);

    /// <summary>The record of a graphic that was found at a point of the screen.</summary>
    protected Hit Found(Graphic graphic, Vector2 screen, int index)
    {
        var camera = Camera;
        var canvas = Object.Canvas;
        var normal = graphic.Place.DirectionToWorld(-Vector3.UnitZ);
        var distance = camera?.ToScreen(graphic.Place.Position).Z ?? 0;
        return new(
            graphic.Object,
            this,
            distance,
            screen,
            index,
            graphic.Depth,
            canvas?.SortingLayerId ?? 0,
            canvas?.SortingOrder ?? 0,
            camera?.ToWorld(new(screen, distance)) ?? new(screen, 0),
            normal
        );
    }

    protected override void OnEnabled() => Object.Stage!.Pointers.Raycasters.Add(this);

    protected override void OnDisabled() => Object.Stage!.Pointers.Raycasters.Remove(this);

    private void Search(SceneObject item, in Matrix4x4 toScreen, Vector2 screen, List<Hit> found)
    {
        if (item.Box is { } box && Matrix3x2.Invert(toScreen.Flatten(), out var toLocal))
        {
            var local = Vector2.Transform(screen, toLocal);
            foreach (var component in item.Components)
            {
                if (component is Clip2D { Enabled: true } && !box.Area.Contains(local))
                    return;
                if (component is Graphic graphic && IsTouched(graphic, box, local, screen))
                    found.Add(Found(graphic, screen, found.Count));
            }
        }
        foreach (var child in item.Children)
        {
            // Canvases inside have raycasters of their own.
            if (child.IsActive && child.Canvas is null)
                Search(child, child.Place.Local * toScreen, screen, found);
        }
    }

    private bool IsTouched(Graphic graphic, Box box, Vector2 local, Vector2 screen)
    {
        if (!graphic.Touchable || !graphic.IsOn || !graphic.Object.IsShown)
            return false;
        var padding = graphic.TouchPadding;
        var area = Area.Between(
            box.Area.Corner + new Vector2(padding.Left, padding.Bottom),
            new(box.Area.Right - padding.Right, box.Area.Top - padding.Top)
        );
        return area.Contains(local)
            && graphic.Depth >= 0
            && IsHit(graphic, screen)
            && IsOpenToTouches(graphic.Object, screen);
    }

    private bool IsHit(Graphic graphic, Vector2 screen)
    {
        try
        {
            return graphic.IsHit(screen, Camera);
        }
        catch (Exception error)
        {
            HostLog.Exception(error, graphic);
            return false;
        }
    }

    private bool LetsIn(Component filter, Vector2 screen)
    {
        try
        {
            return ((IHitFilter)filter).IsRaycastLocationValid(screen, Camera);
        }
        catch (Exception error)
        {
            HostLog.Exception(error, filter);
            return true;
        }
    }

    // Groups and filters above may let the point through, up to a canvas that is lifted out of its place.
    private bool IsOpenToTouches(SceneObject item, Vector2 screen)
    {
        var groupsCount = true;
        for (var at = item; at is not null; at = at.Parent)
        {
            foreach (var component in at.Components)
            {
                if (!component.Enabled)
                    continue;
                if (component is IHitFilter && !LetsIn(component, screen))
                    return false;
                if (component is not Group group || !groupsCount)
                    continue;
                if (!group.BlocksTouches)
                    return false;
                groupsCount = !group.IgnoresParents;
            }
            if (at.Canvas is { OwnSorting: true } canvas && canvas.Root != canvas)
                break;
        }
        return true;
    }
}
