using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A template, or those that the resolver on it chooses from.</summary>
public sealed class PrefabResolverReference<T>(T prefab)
    where T : Component
{
    private readonly IPrefabResolver<T>? _resolver = prefab.Object.Get<IPrefabResolver<T>>();

    /// <returns>None if nothing is to be shown.</returns>
    public T? ResolvePrefab(object? data) => _resolver is null ? prefab : _resolver.Resolve(data);
}
