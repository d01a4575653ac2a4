using System.Collections;

namespace Lightbox;

/// <summary>A view of objects in their order, which costs nothing to go through.</summary>
public readonly struct ObjectList : IReadOnlyList<SceneObject>
{
    private readonly List<SceneObject> _objects;

    internal ObjectList(List<SceneObject> objects) => _objects = objects;

    public int Count => _objects.Count;
    public SceneObject this[int index] => _objects[index];

    public List<SceneObject>.Enumerator GetEnumerator() => _objects.GetEnumerator();

    IEnumerator<SceneObject> IEnumerable<SceneObject>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
