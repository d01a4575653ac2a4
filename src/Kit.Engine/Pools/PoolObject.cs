using System.Diagnostics.CodeAnalysis;
using Brisko.ObservableFramework;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Common.Pools;

/// <summary>Marks an object that belongs to a pool.</summary>
public sealed class PoolObject : Component
{
    private readonly Observable<bool> _isInPool = new(false);

    /// <summary>Whether it waits to be handed out.</summary>
    public IReadOnlyObservable<bool> IsInPool => _isInPool;

    public Box? RectTransform => Object.Box;

    internal ObjectPool? Pool { get; set; }

    public void ReturnObjectToPool() => Pool?.ReturnObjectToPool(this);

    public T? GetComponent<T>()
        where T : class => Object.Get<T>();

    public bool TryGetComponent<T>([NotNullWhen(true)] out T? component)
        where T : class
    {
        component = GetComponent<T>();
        return component is not null;
    }

    internal void MoveInOrOut(bool isInPool, PoolBehaviour behaviour)
    {
        if (behaviour == PoolBehaviour.Deactivate)
        {
            Object.Active = !isInPool;
        }
        else
        {
            var group = Object.GetOrAddComponent<Group>();
            group.Alpha = isInPool ? 0 : 1;
            group.Interactable = group.BlocksTouches = !isInPool;
            // A button on the object, or what fades it, has the same group.
            Object.Hidden = isInPool;
        }
        _isInPool.Value = isInPool;
    }

    protected override void OnDestroyed() => Pool = null;
}
