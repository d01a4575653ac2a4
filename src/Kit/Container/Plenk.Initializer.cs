namespace Brisko.Core;

public sealed partial class Plenk
{
    /// <summary>
    /// Hands services to the factories of others, building each at its first request. A factory may keep it to
    /// fetch services later; once the container stands, it only reads.
    /// </summary>
    public sealed class Initializer
    {
        private readonly IReadOnlyDictionary<Type, Factory<object?>> _factories;
        private readonly IReadOnlyDictionary<Type, List<Decorator<object?>>> _decorators;
        private readonly Services _services = new();
        private readonly Stack<Type> _underConstruction = [];
        private bool _isBuilt;

        internal Initializer(
            IReadOnlyDictionary<Type, Factory<object?>> factories,
            IReadOnlyDictionary<Type, List<Decorator<object?>>> decorators
        )
        {
            _factories = factories;
            _decorators = decorators;
        }

        /// <summary>Tells the full name of each type whose construction begins, whatever the container.</summary>
        public static event Action<string>? OnTypeConstructionStarted;

        public static event Action<string>? OnTypeConstructionFinished;

        public T Get<T>() => (T)Get(typeof(T))!;

        public object? Get(Type type)
        {
            ArgumentNullException.ThrowIfNull(type);
            if (_services.Instances.TryGetValue(type, out var built))
                return built;
            if (_isBuilt || !_factories.TryGetValue(type, out var factory))
                throw NotRegistered(type);
            if (_underConstruction.Contains(type))
                throw new InvalidOperationException(
                    $"Cycle detected when executing factory for {type.Name}\n"
                        + string.Join(" -> ", _underConstruction.Append(type).Select(link => link.Name))
                );

            Raise(OnTypeConstructionStarted, type);
            _underConstruction.Push(type);
            object? instance;
            try
            {
                instance = factory(this);
                foreach (var decorator in _decorators.GetValueOrDefault(type, []))
                    instance = decorator(this, instance);
            }
            finally
            {
                _underConstruction.Pop();
            }
            _services.Instances.Add(type, instance);
            _services.CreatedOrder.Push(type);
            Raise(OnTypeConstructionFinished, type);
            return instance;
        }

        /// <summary>Runs the action when the container is disposed, just before the service of that type is.</summary>
        public void OnDispose<T>(Action action)
        {
            ArgumentNullException.ThrowIfNull(action);
            if (!_services.DisposalActions.TryGetValue(typeof(T), out var actions))
                _services.DisposalActions[typeof(T)] = actions = [];
            actions.Push(action);
        }

        internal Plenk BuildAll()
        {
            foreach (var type in _factories.Keys)
                Get(type);
            _isBuilt = true;
            return new Plenk(_services);
        }

        private static void Raise(Action<string>? handlers, Type type)
        {
            foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            {
                try
                {
                    handler(type.FullName!);
                }
                catch
                {
                    // Whoever watches the construction can't stop it.
                }
            }
        }
    }
}
