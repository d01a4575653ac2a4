namespace Lightbox;

/// <summary>Copies a tree of objects with its settings; what pointed inside the tree points inside the copy.</summary>
/// <param name="outside">Gives what takes the place of items that lie outside the tree; else they stay.</param>
internal sealed class Cloner(Func<StageItem, StageItem>? outside = null)
{
    private readonly Dictionary<StageItem, StageItem> _counterparts = new(ReferenceEqualityComparer.Instance);
    private readonly List<(Component From, Component To)> _components = [];

    /// <summary>The copy has no parent yet, and nothing in it runs.</summary>
    public SceneObject Copy(SceneObject original, Stage? stage)
    {
        var copy = CopyTree(original, stage);
        foreach (var (from, to) in _components)
        {
            foreach (var member in to.Type.Settables)
                member.Copy(from, to, this);
            to.GoOnLike(from, this);
        }
        return copy;
    }

    /// <summary>The copy of an item of the tree.</summary>
    public StageItem Counterpart(StageItem item) =>
        _counterparts.TryGetValue(item, out var copy) ? copy
        : outside is null ? item
        : outside(item);

    private SceneObject CopyTree(SceneObject from, Stage? stage)
    {
        var to = new SceneObject(from.Name, stage, from.Box is not null)
        {
            Active = from.Active,
            Layer = from.Layer,
            Tag = from.Tag,
            Origin = stage is null ? null : from.Origin ?? from,
        };
        _counterparts.Add(from, to);
        foreach (var component in from.Components)
        {
            if (component is Placement place)
            {
                to.Place.TakeFrom(place);
                _counterparts.Add(place, to.Place);
                continue;
            }
            var copy = component.Type.Create();
            to.Attach(copy);
            copy.Enabled = component.Enabled;
            _counterparts.Add(component, copy);
            _components.Add((component, copy));
        }
        foreach (var child in from.Children)
        {
            if (!child.IsRemade)
                CopyTree(child, stage).Join(to);
        }
        return to;
    }
}
