using System.Numerics;
using Lightbox;

namespace Lexaloo.Common.Scenes;

/// <summary>What the screens do with the objects on the stage, and the texts that they put on them.</summary>
public static partial class GameHelper
{
    private const int DefaultLayer = 0;

    public static void Raise(Action? action) => action?.Invoke();

    /// <summary>Where the object is, for the log.</summary>
    public static string TraceSource(SceneObject item) => $"/{item.Path}";

    /// <summary>Puts a copy of the template in the parent's origin; without a parent, where the template says.</summary>
    /// <param name="inheritLayer">Whether the copy and all below it lie on the parent's layer.</param>
    public static SceneObject? AddChild(SceneObject? parent, SceneObject? template, bool inheritLayer = true)
    {
        if (template is null)
            return null;
        var copy = template.Clone(parent);
        if (parent is null)
            return copy;
        Reset(copy.Place);
        if (inheritLayer)
            SetLayerRecursively(copy, parent.Layer);
        return copy;
    }

    /// <returns>The component of the copy.</returns>
    public static T? AddChild<T>(SceneObject? parent, SceneObject? template)
        where T : class => AddChild(parent, template)?.Get<T>();

    /// <param name="shouldChangeCullingMask">Whether cameras that show the default layer show this one in its place.</param>
    public static void SetLayerRecursively(SceneObject item, int layer, bool shouldChangeCullingMask = false)
    {
        foreach (var place in item.Below<Placement>(inactive: true))
            place.Object.Layer = layer;
        if (!shouldChangeCullingMask)
            return;
        foreach (var camera in item.Below<Camera>(inactive: true))
        {
            if ((camera.ShownLayers & (1 << DefaultLayer)) != 0)
                camera.ShownLayers = (camera.ShownLayers & ~(1 << DefaultLayer)) | (1 << layer);
        }
    }

    /// <summary>Lays it on its parent's origin, or a box on its anchors, neither turned nor scaled.</summary>
    public static void Reset(Placement place)
    {
        place.LocalPosition = Vector3.Zero;
        if (place is Box box)
            box.AnchoredPosition = Vector2.Zero;
        place.LocalRotation = Quaternion.Identity;
        place.LocalScale = Vector3.One;
    }

    /// <summary>Takes over the other's place under its parent; a box counts from its anchors.</summary>
    public static void MatchLocal(Placement place, Placement other)
    {
        var position = other is Box otherBox ? new Vector3(otherBox.AnchoredPosition, 0) : other.LocalPosition;
        if (place is Box box)
            box.AnchoredPosition = new Vector2(position.X, position.Y);
        else
            place.LocalPosition = position;
        place.LocalRotation = other.LocalRotation;
        place.LocalScale = other.LocalScale;
    }

    /// <summary>All components below the root, or on the whole stage without one, inactive ones included.</summary>
    public static IEnumerable<T> FindObjectsOfTypeAll<T>(SceneObject? root = null)
        where T : class
    {
        IEnumerable<SceneObject> roots = root is null ? Stage.Current.Roots : [root];
        return roots.SelectMany(item => item.Below<T>(inactive: true));
    }
}
