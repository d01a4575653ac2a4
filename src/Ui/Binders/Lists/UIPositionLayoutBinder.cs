/*
 * Pairs each entry of one bound list with a number from another and anchors the entry's child
 * there. Rebuild checks that both lists exist and match in length, stores the numbers, and lets
 * the base class make the children; that calls Fill for each, which reads its number by the
 * entry's index.
 */
using System.Collections;
using System.Numerics;
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Gives its object a child for each entry of a list, and each of them the place that the view model says.</summary>
public sealed class UIPositionLayoutBinder : UIChildrenBinderBase
{
    private IReadOnlyList<float> _positions = [];

    [Set, RequireField]
    public PropertyIndexPair BinderProperty { get; set; }

    /// <summary>As many numbers as there are entries, from 0 at the left or lower edge to 1.</summary>
    [Set, RequireField]
    public PropertyIndexPair PrefabPositionMultipliers { get; set; }

    [Set]
    public AlignmentDirection AlignDirection { get; set; }

    protected override void OnCreated()
    {
        // Children already there are removed, from a copy of the list since destroying them may
        // change it.
        base.OnCreated();
        foreach (var child in Object.Children.ToArray())
            child.Destroy();
    }

    protected override void HandlePropertyChanged(object sender, string propertyName)
    {
        // A change of the multipliers binds even with ManualBind, which holds back only changes of
        // the entries.
        if (!ManualBind && BinderProperty.Is(propertyName) || PrefabPositionMultipliers.Is(propertyName))
            OnBind();
    }

    protected override void Rebuild()
    {
        // Null entries are kept, as they count in the index: for a, null, b with 0, 0.5, 1, b is
        // placed at 1.
        var items = GetPropertyValue<IEnumerable>(BinderProperty.PropertyName)?.Cast<object?>().ToArray();
        var positions = GetPropertyValue<IEnumerable<float>>(PrefabPositionMultipliers.PropertyName)?.ToArray();
        var problem =
            items is null ? "BindPropertyList is not set"
            : positions is null ? "Multipliers is not set"
            : items.Length != positions.Length ? "Length of the binderProperty should be same as the multiplierList"
            : null;
        if (problem is not null)
        {
            // Returning here leaves the earlier children as they are.
            Log<UIPositionLayoutBinder>.Error(problem + " in UIPositionLayoutBinder.OnBind object={0}", TraceSource);
            return;
        }
        // Has to be set before MakeChildren, because Fill reads it.
        _positions = positions!;
        MakeChildren(items);
    }

    private protected override SceneObject? TemplateFor(object item) => PrefabToSpawn?.Object;

    private protected override void Fill(SceneObject child, object item, int index)
    {
        base.Fill(child, item, index);
        if (child.Box is not { } box)
            return;
        // The direction's number picks the component, 0 for X and 1 for Y. Both anchors get the
        // same value on that axis and keep the other.
        var axis = (int)AlignDirection;
        (box.AnchorMin, box.AnchorMax) = (With(box.AnchorMin, axis, index), With(box.AnchorMax, axis, index));
    }

    private Vector2 With(Vector2 anchor, int axis, int index)
    {
        anchor[axis] = _positions[index];
        return anchor;
    }
}
