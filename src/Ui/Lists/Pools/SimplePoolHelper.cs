/*
 * Wraps a single pool that OnCreated builds from ItemPrefab; until then, or without a prefab,
 * GetObject gives null, while SetParent and Clear do nothing.
 */
using Brisko.Core.QLogger;
using Lexaloo.Common.Pools;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The pool of the one template that all cells are made of.</summary>
public sealed class SimplePoolHelper : Component, IObjectPoolHelper, IPooledPrefabAccessor
{
    private ObjectPool? _pool;

    [Set, RequireField]
    public SceneObject? ItemPrefab { get; set; }

    [Set]
    public Placement? ItemParent { get; set; }

    /// <summary>How many are made in advance.</summary>
    [Set]
    public int InitialObjects { get; set; }

    public SceneObject? GetPooledPrefab() => ItemPrefab;

    /// <summary>
    /// The template is ignored, so whatever a caller passes, the cell comes from ItemPrefab.
    /// </summary>
    public PoolObject? GetObject(SceneObject? template) => _pool?.GetObject();

    /// <summary>
    /// InitialObjects reaches the pool only here, so without an ItemParent it has no effect until
    /// someone calls this.
    /// </summary>
    public void SetParent(SceneObject? parent) => _pool?.SetParentAndTargetSize(parent, InitialObjects);

    public void Clear() => _pool?.DestroyAllObjects();

    protected override void OnCreated()
    {
        if (ItemPrefab is null)
        {
            Log<SimplePoolHelper>.Error("SimplePoolHelper MUST have an itemPrefab defined to function properly");
            return;
        }
        _pool = new(ItemPrefab, PoolBehaviour.HideGroup);
        if (ItemParent is not null)
            SetParent(ItemParent.Object);
    }

    protected override void OnDestroyed() => Clear();
}
