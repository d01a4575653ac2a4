namespace Lightbox;

/// <summary>Finds components and objects around one.</summary>
public sealed partial class SceneObject
{
    /// <summary>The first component that is a <typeparamref name="T"/>, be that a class or an interface.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
                return found;
        }
        return null;
    }

    public Component? Get(Type type) => _components.Find(type.IsInstanceOfType);

    public IEnumerable<T> GetAll<T>()
        where T : class => _components.OfType<T>().ToArray();

    /// <summary>The one on the nearest object above that has one; this object counts as the nearest.</summary>
    public T? Above<T>(bool self = true)
        where T : class
    {
        for (var at = self ? this : Parent; at is not null; at = at.Parent)
        {
            if (at.Get<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>All in the tree below, parents before their children.</summary>
    public IEnumerable<T> Below<T>(bool inactive = false, bool self = true)
        where T : class
    {
        var found = new List<T>();
        Collect(found, inactive, self);
        return found;
    }

    /// <summary>
    /// The nearest object of that name below this one, at any depth; a path such as Body/Arm goes on from each to the next.
    /// </summary>
    public SceneObject? Find(string name) =>
        name.IndexOf('/') is >= 0 and var end ? Find(name[..end])?.Find(name[(end + 1)..]) : Nearest(_children, name);

    /// <summary>Among these and all below them; the first of several that lie equally deep.</summary>
    internal static SceneObject? Nearest(List<SceneObject> items, string name)
    {
        using var level = new Borrowed<SceneObject>();
        level.List.AddRange(items);
        for (var i = 0; i < level.List.Count; i++)
        {
            var item = level.List[i];
            if (item.Name == name)
                return item;
            level.List.AddRange(item._children);
        }
        return null;
    }

    /// <summary>The other one is this object, or lies somewhere below it.</summary>
    public bool Holds(SceneObject? other)
    {
        while (other is not null && other != this)
            other = other.Parent;
        return other is not null;
    }

    private void Collect<T>(List<T> found, bool inactive, bool self)
        where T : class
    {
        if (self)
        {
            foreach (var component in _components)
            {
                if (component is T wanted)
                    found.Add(wanted);
            }
        }
        foreach (var child in _children)
        {
            if (inactive || child.Active)
                child.Collect(found, inactive, self: true);
        }
    }
}
