using System.Numerics;
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Puts its object where the view model says, number by number.</summary>
public sealed class UITransformBinder : UIBinderBase
{
    [Set]
    public TransformComponentBind[] Binds { get; set; } = [];

    /// <summary>Raised after each change of the view model.</summary>
    [Set]
    public Signal Callbacks { get; set; } = new();

    /// <summary>Positions and turns count from the object above, not in the world.</summary>
    [Set]
    public bool BindLocalSpace { get; set; } = true;

    /// <summary>Positions aren't those of its box.</summary>
    [Set]
    public bool IgnoreRectTransform { get; set; }

    private Box? RectTransform => IgnoreRectTransform ? null : Box;

    protected override void OnBind()
    {
        foreach (var bind in Binds)
            BindComponent(bind);
    }

    protected override void HandlePropertyChanged(object sender, string propertyName)
    {
        foreach (var bind in Binds)
        {
            if (bind.BindProperty.Is(propertyName))
                BindComponent(bind);
        }
        Callbacks.Raise();
    }

    private void BindComponent(TransformComponentBind bind)
    {
        var (vector, scalar) = bind.Read(GetPropertyValue<object>(bind.BindProperty));
        if (bind.Type == TransformComponent.Position)
            Position = bind.Replace(Position, vector);
        else if (bind.Type == TransformComponent.Rotation)
            Rotation = bind.Replace(Rotation, vector);
        else if (bind.Type == TransformComponent.Scale)
            Place.LocalScale = bind.Replace(Place.LocalScale, vector);
        else if (RectTransform is { } box)
            BindBox(box, bind, vector, scalar);
    }

    private Vector3 Position
    {
        get =>
            RectTransform is { } box ? new(box.AnchoredPosition, 0)
            : BindLocalSpace ? Place.LocalPosition
            : Place.Position;
        set
        {
            if (RectTransform is { } box)
                box.AnchoredPosition = new(value.X, value.Y);
            else if (BindLocalSpace)
                Place.LocalPosition = value;
            else
                Place.Position = value;
        }
    }

    private Vector3 Rotation
    {
        get => BindLocalSpace ? Place.LocalEuler : Place.Euler;
        set
        {
            if (BindLocalSpace)
                Place.LocalEuler = value;
            else
                Place.Euler = value;
        }
    }

    private static void BindBox(Box box, TransformComponentBind bind, Vector3 vector, float scalar)
    {
        switch (bind.Type)
        {
            case TransformComponent.Height:
                box.SizeDelta = new(box.Area.Width, scalar);
                break;
            case TransformComponent.Width:
                box.SizeDelta = new(scalar, box.Area.Height);
                break;
            case TransformComponent.OffsetMin:
                box.OffsetMin = Replace(box.OffsetMin);
                break;
            case TransformComponent.OffsetMax:
                box.OffsetMax = Replace(box.OffsetMax);
                break;
            case TransformComponent.AnchorMin:
                box.AnchorMin = Replace(box.AnchorMin);
                break;
            case TransformComponent.AnchorMax:
                box.AnchorMax = Replace(box.AnchorMax);
                break;
            default:
                box.SizeDelta = Replace(box.SizeDelta);
                break;
        }

        Vector2 Replace(Vector2 old)
        {
            if (bind.Component is VectorComponent.Z or VectorComponent.XYZ)
            {
                Log<UITransformBinder>.Error($"Cannot set Vec2 {bind.Type}.z; ignoring");
                return old;
            }
            var replaced = bind.Replace(new(old, 0), vector);
            return new(replaced.X, replaced.Y);
        }
    }
}
