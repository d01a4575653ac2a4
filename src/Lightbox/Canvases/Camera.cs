using System.Numerics;

namespace Lightbox;

/// <summary>
/// Shows the canvases bound to it, and what stands outside of canvases on its layers. It looks along its z axis, without
/// perspective. Screen points have the distance from the camera as z.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>All that are on, in no order.</summary>
    public static IReadOnlyList<Camera> All => Stage.Current.Composition.Cameras;

    /// <summary>Cameras with a higher depth are drawn over those with a lower one.</summary>
    [Set]
    public float Depth
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Object?.Stage?.MarkRestructured();
        }
    }

    /// <summary>Units of the world from the middle of the view to its upper edge.</summary>
    [Set]
    public float HalfHeight
    {
        get;
        set
        {
            if (value > 0)
                Change(ref field, value);
        }
    } = 5;

    /// <summary>The part of the screen it fills, in shares of the screen.</summary>
    [Set]
    public Area Viewport
    {
        get;
        set
        {
            if (Change(ref field, value) && Object is not null && IsOn)
                Object.Stage!.Composition.RefitAll();
        }
    } = new(0, 0, 1, 1);

    /// <summary>One bit for each object layer.</summary>
    [Set]
    public int ShownLayers
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Object?.Stage?.MarkRestructured();
        }
    } = -1;

    /// <summary>Its part of the screen in pixels.</summary>
    public Area PixelArea
    {
        get
        {
            var display = Object.Stage!.Display;
            return new(
                Viewport.X * display.Width,
                Viewport.Y * display.Height,
                Viewport.Width * display.Width,
                Viewport.Height * display.Height
            );
        }
    }

    internal float PixelsPerUnit => MathF.Max(PixelArea.Height, 1) / (2 * HalfHeight);

    /// <summary>Where it stands and looks, whatever the scale of its object.</summary>
    internal Matrix4x4 ToWorldSpace =>
        Matrix4x4.CreateFromQuaternion(Place.Rotation) * Matrix4x4.CreateTranslation(Place.Position);

    internal Matrix4x4 WorldToScreen
    {
        get
        {
            Matrix4x4.Invert(ToWorldSpace, out var toView);
            return toView
                * Matrix4x4.CreateScale(PixelsPerUnit, PixelsPerUnit, 1)
                * Matrix4x4.CreateTranslation(new(PixelArea.Center, 0));
        }
    }

    public Vector3 ToScreen(Vector3 world) => Vector3.Transform(world, WorldToScreen);

    public Vector3 ToWorld(Vector3 screen)
    {
        Matrix4x4.Invert(WorldToScreen, out var toWorld);
        return Vector3.Transform(screen, toWorld);
    }

    /// <summary>In shares of its part of the screen.</summary>
    public Vector3 ToViewport(Vector3 screen)
    {
        var area = PixelArea;
        return new((screen.X - area.X) / area.Width, (screen.Y - area.Y) / area.Height, screen.Z);
    }

    public bool Shows(SceneObject item) =>
        (ShownLayers & (1 << item.Layer)) != 0 && (item.OnlyCamera is null || item.OnlyCamera == this);

    protected override void OnEnabled()
    {
        Object.Stage!.Composition.Cameras.Add(this);
        Place.Moved += RefitCanvases;
        RefitCanvases();
    }

    protected override void OnDisabled()
    {
        Object.Stage!.Composition.Cameras.Remove(this);
        Place.Moved -= RefitCanvases;
        RefitCanvases();
    }

    private bool Change<T>(ref T value, T wanted)
        where T : IEquatable<T>
    {
        if (value.Equals(wanted))
            return false;
        value = wanted;
        Object?.Stage?.MarkChanged();
        if (Object is not null)
            RefitCanvases();
        return true;
    }

    private void RefitCanvases() => Object.Stage?.Composition.Refit(this);
}
