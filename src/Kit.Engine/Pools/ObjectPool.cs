using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Common.Pools;

/// <summary>
/// Hands out copies of one template, and takes them back to hand them out again. It makes a new one only when none
/// waits.
/// </summary>
public sealed class ObjectPool(SceneObject template, PoolBehaviour poolBehaviour = PoolBehaviour.Deactivate)
{
    private readonly List<PoolObject> _poolObjects = [];
    private SceneObject? _parent;

    /// <param name="parent">Where the waiting objects are.</param>
    public ObjectPool(
        SceneObject template,
        int initialSize,
        SceneObject? parent,
        PoolBehaviour poolBehaviour = PoolBehaviour.Deactivate
    )
        : this(template, poolBehaviour) => SetParentAndTargetSize(parent, initialSize);

    /// <summary>Makes a hidden place for the waiting objects.</summary>
    public static SceneObject CreatePoolContainer(SceneObject? containerParent, string name) =>
        new(name, containerParent) { Active = false };

    /// <summary>Returns an object to the pool that it came from.</summary>
    public static void ReturnObjectToPool(SceneObject item)
    {
        if (item.Get<PoolObject>() is { } poolObject)
            poolObject.ReturnObjectToPool();
        else
            Log<ObjectPool>.Warn("[ObjectPool] ReturnToPool: {0} does not belong to any pool", item.Name);
    }

    /// <summary>Moves the waiting objects, and makes more until there are as many as asked for.</summary>
    public void SetParentAndTargetSize(SceneObject? newParent, int initialSize)
    {
        if (newParent != _parent)
        {
            _parent = newParent;
            foreach (var poolObject in LivingObjects().Where(poolObject => poolObject.IsInPool.Value))
                poolObject.Object.MoveTo(newParent, keepWorld: true);
        }
        while (_poolObjects.Count < initialSize)
            Create();
    }

    /// <summary>How many objects there are, waiting or handed out.</summary>
    public int GetCountInPool() => _poolObjects.Count;

    public PoolObject GetObject() => GetObject(out _);

    /// <param name="instantiated">Whether it is a new one.</param>
    public PoolObject GetObject(out bool instantiated)
    {
        var waiting = LivingObjects().FirstOrDefault(poolObject => poolObject.IsInPool.Value);
        instantiated = waiting is null;
        var handedOut = waiting ?? Create();
        handedOut.MoveInOrOut(isInPool: false, poolBehaviour);
        return handedOut;
    }

    /// <summary>Puts the object below another parent, where it keeps its place.</summary>
    public PoolObject GetObject(SceneObject? newParent) => GetObject(newParent, out _);

    public PoolObject GetObject(SceneObject? newParent, out bool instantiated)
    {
        var poolObject = GetObject(out instantiated);
        poolObject.Object.MoveTo(newParent);
        return poolObject;
    }

    public T? GetObject<T>()
        where T : class => GetObject().GetComponent<T>();

    public T? GetObject<T>(SceneObject? newParent)
        where T : class => GetObject(newParent).GetComponent<T>();

    public void ReturnObjectToPool(PoolObject? poolObject)
    {
        if (!poolObject.IsAlive())
        {
            Log<ObjectPool>.Error("Attempted to return a null object to the pool({0})", template.Name);
            return;
        }
        poolObject.Object.MoveTo(_parent);
        // Whoever looks for what it was called must not find it any more.
        poolObject.Object.Name = template.Name;
        poolObject.MoveInOrOut(isInPool: true, poolBehaviour);
    }

    public void ReturnAllObjectsToPool()
    {
        foreach (var poolObject in LivingObjects())
            ReturnObjectToPool(poolObject);
    }

    public void DestroyAllObjects()
    {
        // What is above them may have taken them along already.
        foreach (var poolObject in _poolObjects.Where(static one => one.IsAlive()))
            poolObject.Object.Destroy();
        _poolObjects.Clear();
    }

    private PoolObject Create()
    {
        var poolObject = template.Clone(_parent).Add<PoolObject>();
        poolObject.Pool = this;
        _poolObjects.Add(poolObject);
        ReturnObjectToPool(poolObject);
        return poolObject;
    }

    /// <summary>Those that nobody else has destroyed, which is a mistake worth a line in the log.</summary>
    private IEnumerable<PoolObject> LivingObjects()
    {
        for (var index = 0; index < _poolObjects.Count; index++)
        {
            if (_poolObjects[index].IsAlive())
            {
                yield return _poolObjects[index];
                continue;
            }
            Log<ObjectPool>.Error(
                "A PoolObject({0}) has been destroyed outside the knowledge of the ObjectPool({1})!",
                index,
                template.Name
            );
        }
    }
}
