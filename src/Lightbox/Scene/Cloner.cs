namespace Lightbox;

/// <summary>Copies a tree of objects with its settings; what pointed inside the tree points inside the copy.</summary>
internal sealed class Cloner
{
    private readonly Dictionary<StageItem, StageItem> _counterparts = new(ReferenceEqualityComparer.Instance);
    private readonly List<(Component From, Component To)> _components = [];
    private readonly Stage? _stage;

    private Cloner(Stage? stage) => _stage = stage;

    /// <summary>The copy has no parent yet, and nothing in it runs.</summary>
    public static SceneObject Copy(SceneObject original, Stage? stage)
    {
        var cloner = new Cloner(stage);
        var copy = cloner.CopyTree(original);
        foreach (var (from, to) in cloner._components)
        {
            foreach (var member in to.Type.Settables)
                member.Copy(from, to, cloner);
        }
        return copy;
    }

    /// <summary>The copy of an item of the tree, and any other item as it is.</summary>
    public StageItem Counterpart(StageItem item) => _counterparts.GetValueOrDefault(item, item);

    private SceneObject CopyTree(SceneObject from)
    {
        var to = new SceneObject(from.Name, _stage, from.Box is not null)
        {
            Active = from.Active,
            Layer = from.Layer,
            Tag = from.Tag,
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
            CopyTree(child).Join(to);
        return to;
    }
}
