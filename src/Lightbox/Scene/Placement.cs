using System.Numerics;

namespace Lightbox;

/// <summary>
/// Where an object is: always its first component, as old as the object itself. World values are computed when asked,
/// and kept until this or something above moves.
/// </summary>
public class Placement : Component
{
    private Matrix4x4 _local;
    private Matrix4x4 _world;
    private bool _stale = true;

    /// <summary>For a box, x and y count from its anchors.</summary>
    private protected Vector3 Offset;

    /// <summary>Told when this or something above moves, but not again before the place has been asked for.</summary>
    internal event Action? Moved;

    [Set]
    public Vector3 LocalPosition
    {
        get => Offset + new Vector3(Origin, 0);
        set => Change(ref Offset, value - new Vector3(Origin, 0));
    }

    [Set]
    public Vector3 LocalScale
    {
        get;
        set => Change(ref field, value);
    } = Vector3.One;

    public Quaternion LocalRotation
    {
        get;
        set => Change(ref field, value);
    } = Quaternion.Identity;

    /// <summary>In degrees from 0 up to 360; turned about z first, then x, then y.</summary>
    [Set]
    public Vector3 LocalEuler
    {
        get => Angles.FromRotation(LocalRotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = Above is { } above ? above.ToLocal(value) : value;
    }

    public Quaternion Rotation
    {
        get => Above is { } above ? Quaternion.Concatenate(LocalRotation, above.Rotation) : LocalRotation;
        set =>
            LocalRotation = Above is { } above
                ? Quaternion.Concatenate(value, Quaternion.Inverse(above.Rotation))
                : value;
    }

    public Vector3 Euler
    {
        get => Angles.FromRotation(Rotation);
        set => Rotation = Angles.ToRotation(value);
    }

    /// <summary>How large its units are in the world.</summary>
    public Vector3 Scale
    {
        get
        {
            var world = World;
            return new(
                new Vector3(world.M11, world.M12, world.M13).Length(),
                new Vector3(world.M21, world.M22, world.M23).Length(),
                new Vector3(world.M31, world.M32, world.M33).Length()
            );
        }
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);

    /// <summary>Zero where the object is scaled to nothing.</summary>
    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    /// <summary>Turns without moving or scaling.</summary>
    public Vector3 DirectionToWorld(Vector3 local) => Vector3.Transform(local, Rotation);

    /// <summary>From the object's own space to that of the object above.</summary>
    internal Matrix4x4 Local
    {
        get
        {
            Refresh();
            return _local;
        }
    }

    /// <summary>From the object's own space to the world's.</summary>
    internal Matrix4x4 World
    {
        get
        {
            Refresh();
            return _world;
        }
        set
        {
            var local = value;
            if (Above is { } above)
            {
                if (!Matrix4x4.Invert(above.World, out var inverse))
                    return;
                local = value * inverse;
            }
            // What is scaled to nothing has no direction to keep.
            if (Matrix4x4.Decompose(local, out var scale, out var rotation, out _))
                (LocalScale, LocalRotation) = (scale, rotation);
            LocalPosition = local.Translation;
        }
    }

    private protected Placement? Above => Object.Parent?.Place;

    /// <summary>The point from which the offset counts, in the space of the object above.</summary>
    private protected virtual Vector2 Origin => default;

    /// <summary>Where this is and all below: computed anew when next asked.</summary>
    internal void MarkMoved()
    {
        // What lies below a stale one is stale too.
        if (_stale)
            return;
        _stale = true;
        foreach (var child in Object.Children)
            child.Place.MarkMoved();
        Moved?.Invoke();
    }

    internal virtual void TakeFrom(Placement other)
    {
        Offset = other.Offset;
        LocalScale = other.LocalScale;
        LocalRotation = other.LocalRotation;
    }

    private protected void Refresh()
    {
        if (!_stale)
            return;
        var above = Above;
        above?.Refresh();
        Measure();
        _local =
            Matrix4x4.CreateScale(LocalScale)
            * Matrix4x4.CreateFromQuaternion(LocalRotation)
            * Matrix4x4.CreateTranslation(LocalPosition);
        _world =
            Object.Canvas is { FillsView: true } canvas ? canvas.ToWorld
            : above is null ? _local
            : _local * above._world;
        _stale = false;
    }

    private protected virtual void Measure() { }

    private protected bool Change<T>(ref T value, T wanted)
        where T : struct, IEquatable<T>
    {
        if (value.Equals(wanted) || IsDestroyed)
            return false;
        value = wanted;
        Object?.Stage?.MarkChanged();
        MarkMoved();
        return true;
    }
}
