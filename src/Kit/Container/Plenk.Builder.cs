using System.Reflection;
using Brisko.Core.QLogger;

namespace Brisko.Core;

public sealed partial class Plenk
{
    /// <summary>Collects packages, factories and decorators. What is registered later replaces what came before.</summary>
    public sealed class Builder
    {
        private readonly List<Type> _packages = [];
        private readonly OrderedDictionary<Type, Factory<object?>> _factories = [];
        private readonly Dictionary<Type, List<Decorator<object?>>> _decorators = [];

        public Builder(PlenkSettings settings) => Set(settings);

        /// <summary>Registers a package once, after the packages that it names as its prerequisites.</summary>
        public void Register<T>()
            where T : Dependency, new() => Register(typeof(T));

        public void Register(Type type)
        {
            if (_packages.Contains(type))
                return;
            // Marked before its prerequisites, so that packages that name each other come to an end.
            _packages.Add(type);
            var package = (Dependency)Activator.CreateInstance(type)!;
            foreach (var prerequisite in package.Dependencies)
                Register(prerequisite);
            package.Init(this);
        }

        /// <summary>Registers those of the types that are packages.</summary>
        public void RegisterAll(IEnumerable<Type> types)
        {
            foreach (var type in types)
                if (type.IsSubclassOf(typeof(Dependency)) && !type.IsAbstract)
                    Register(type);
        }

        public void Set<T>(T instance) => SetFactory(_ => instance);

        public void SetFactory<T>(Factory<T> factory)
        {
            ArgumentNullException.ThrowIfNull(factory);
            _factories[typeof(T)] = initializer => factory(initializer);
        }

        /// <summary>Adds to the decorators of a type, which run in the order in which they were added.</summary>
        public void AddDecorator<T>(Decorator<T> decorator)
        {
            ArgumentNullException.ThrowIfNull(decorator);
            if (!_decorators.TryGetValue(typeof(T), out var ofType))
                _decorators[typeof(T)] = ofType = [];
            ofType.Add((initializer, instance) => decorator(initializer, (T)instance!));
        }

        /// <summary>Constructs every registered service, after checking that the packages go together if asked to.</summary>
        public Plenk Build(bool validateDependencyUnions)
        {
            if (validateDependencyUnions)
                ValidateDependencyUnions();
            return new Initializer(_factories, _decorators).BuildAll();
        }

        private void ValidateDependencyUnions()
        {
            foreach (var package in _packages)
            foreach (var union in package.GetCustomAttributes<DependencyUnionExpectedAttribute>(inherit: false))
            {
                if (
                    !IsRegistered(union.IfPresentDependencyClassName)
                    || IsRegistered(union.ThenRequiredDependencyClassName)
                )
                    continue;
                Log<DependencyUnionExpectedAttribute>.Warn(
                    $"{union.Describe(package, "suggests")} to remove this warning."
                );
                if (union.IsRequired)
                    throw new InvalidOperationException(union.Describe(package, "requires"));
            }
        }

        private bool IsRegistered(string className) =>
            _packages.Exists(type => type.Name.Equals(className, StringComparison.OrdinalIgnoreCase));
    }
}
