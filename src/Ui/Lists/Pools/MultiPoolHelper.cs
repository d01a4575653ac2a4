/*
 * Hands out cells from a separate pool for each template, made by PoolOf when GetObject or
 * InitPoolSize first names that template; SetParent reaches the pools there are and, through the
 * kept parent, those made later.
 */
using Brisko.Core.QLogger;
using Lexaloo.Common.Pools;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>One pool for each template that it is asked for.</summary>
public sealed class MultiPoolHelper : IObjectPoolHelper, ICustomInitPoolHelper
{
    private readonly Dictionary<SceneObject, ObjectPool> _pools = [];
    private SceneObject? _parent;

    public PoolObject? GetObject(SceneObject? template)
    {
        if (template is not null)
            return PoolOf(template).GetObject();
        Log<MultiPoolHelper>.Error("MultiPoolHelper was passed a null prefab");
        return null;
    }

    public void InitPoolSize(SceneObject template, int size) => PoolOf(template).SetParentAndTargetSize(_parent, size);

    public void SetParent(SceneObject? parent)
    {
        _parent = parent;
        foreach (var pool in _pools.Values)
            pool.SetParentAndTargetSize(parent, 0);
    }

    public void Clear()
    {
        // Only the objects go: the pools stay in the dictionary, so a later GetObject with the
        // same template goes to the same pool.
        foreach (var pool in _pools.Values)
            pool.DestroyAllObjects();
    }

    private ObjectPool PoolOf(SceneObject template)
    {
        if (!_pools.TryGetValue(template, out var pool))
            _pools[template] = pool = new(template, 0, _parent, PoolBehaviour.HideGroup);
        return pool;
    }
}
