using Brisko.Core.QLogger;

namespace Brisko.Core;

/// <summary>
/// The kit's service container: one object for each registered type, all built at once by <see cref="Builder"/>
/// and only read afterwards, from any thread.
/// </summary>
public sealed partial class Plenk : IDisposable
{
    private readonly Services _services;

    private Plenk(Services services) => _services = services;

    /// <summary>Builds a service; fetches the services that it needs from the initializer.</summary>
    public delegate T Factory<out T>(Initializer initializer);

    /// <summary>Takes a built service and hands back the one to keep.</summary>
    public delegate T Decorator<T>(Initializer initializer, T instance);

    public T Get<T>() => (T)Get(typeof(T))!;

    /// <returns>Null only when the type's factory made nothing.</returns>
    public object? Get(Type type)
    {
        ArgumentNullException.ThrowIfNull(type);
        return _services.Instances.TryGetValue(type, out var instance) ? instance : throw NotRegistered(type);
    }

    /// <summary>Disposes the services in the reverse order of their construction.</summary>
    public void Dispose()
    {
        while (_services.CreatedOrder.TryPop(out var type))
        {
            var instance = _services.Instances[type];
            while (_services.DisposalActions.TryGetValue(type, out var actions) && actions.TryPop(out var action))
                Guard(action, "Exception thrown during registered disposal action {0} of {1}: {2}", type, instance);
            if (instance is IDisposable disposable)
                Guard(disposable.Dispose, "Exception thrown during disposal {0} of {1}: {2}", type, instance);
        }
        _services.Instances.Clear();
        _services.DisposalActions.Clear();
    }

    private static void Guard(Action action, string message, Type type, object? instance)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Log<Plenk>.Error(e, message, type.Name, instance?.GetType().Name, e.Message);
        }
    }

    private static InvalidOperationException NotRegistered(Type type) =>
        new($"Attempting to get {type.Name} which has not been registered with set or set factory");

    private sealed class Services
    {
        public Dictionary<Type, object?> Instances { get; } = [];

        public Stack<Type> CreatedOrder { get; } = [];

        public Dictionary<Type, Stack<Action>> DisposalActions { get; } = [];
    }
}
