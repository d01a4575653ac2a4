using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Lightbox;

/// <summary>Finds the app's classes by name: the simple one, or the full one where several share it.</summary>
public static class TypeIndex
{
    /// <summary>Where they lie: a class takes memory for good once it is loaded, and few are asked for.</summary>
    private static readonly Lazy<ILookup<string, (Module Module, int Token)>> BySimpleName = new(() =>
        Assemblies!.SelectMany(PlacesIn).ToLookup(static type => type.Name, static type => (type.Module, type.Token))
    );

    /// <summary>Most names stand in many templates.</summary>
    private static readonly ConcurrentDictionary<(string Name, Type? Kind), Type[]> Found = [];

    /// <summary>The engine, and all that is built on it and used by the program.</summary>
    public static IReadOnlyList<Assembly> Assemblies { get; } = FindAssemblies();

    /// <summary>Begins to look through all classes on another thread: the first template needs that.</summary>
    public static void Prepare() => Task.Run(static () => BySimpleName.Value);

    /// <summary>None when no class has the name, or several do and <paramref name="kind"/> doesn't tell them apart.</summary>
    public static Type? Find(string name, Type? kind = null)
    {
        var found = All(name, kind);
        return found.Length == 1 ? found[0] : null;
    }

    /// <summary>Whether the program uses a project, which gives its assembly the name.</summary>
    internal static bool Knows(string project) => Assemblies.Any(assembly => assembly.GetName().Name == project);

    internal static Type[] All(string name, Type? kind = null) => Found.GetOrAdd((name, kind), Search);

    private static Type[] Search((string, Type?) asked)
    {
        var (name, kind) = asked;
        // A recorded name may tell the assembly too.
        var end = name.IndexOf(',');
        var full = end < 0 ? name : name[..end];
        var candidates = full.Contains('.')
            ? Assemblies.Select(assembly => assembly.GetType(full)).OfType<Type>()
            : BySimpleName.Value[full].Select(static place => place.Module.ResolveType(place.Token));
        return [.. candidates.Where(type => kind is null || type.IsAssignableTo(kind))];
    }

    public static IEnumerable<Type> AllOf(Type kind) =>
        Assemblies.SelectMany(TypesOf).Where(type => type != kind && type.IsAssignableTo(kind));

    private static unsafe List<(string Name, Module Module, int Token)> PlacesIn(Assembly assembly)
    {
        var places = new List<(string, Module, int)>();
        if (!assembly.TryGetRawMetadata(out var start, out var length))
            return places;
        var reader = new MetadataReader(start, length);
        foreach (var type in reader.TypeDefinitions)
        {
            var name = reader.GetString(reader.GetTypeDefinition(type).Name);
            // Others are the compiler's own.
            if (!name.StartsWith('<'))
                places.Add((name, assembly.ManifestModule, MetadataTokens.GetToken(type)));
        }
        return places;
    }

    private static Type[] TypesOf(Assembly assembly)
    {
        try
        {
            return assembly.GetTypes();
        }
        catch (ReflectionTypeLoadException error)
        {
            return [.. error.Types.OfType<Type>()];
        }
    }

    // From the program downward; one that doesn't use the engine, not even by way of another, has nothing to be found.
    private static Assembly[] FindAssemblies()
    {
        var engine = typeof(TypeIndex).Assembly;
        var usesEngine = new Dictionary<string, bool>();
        var found = new List<Assembly> { engine };
        if (Assembly.GetEntryAssembly() is { } program && program != engine)
        {
            found.Add(program);
            UsesEngine(program);
        }
        return [.. found];

        bool UsesEngine(Assembly assembly)
        {
            var uses = false;
            foreach (var reference in assembly.GetReferencedAssemblies().Where(static name => !IsOfThePlatform(name)))
            {
                if (!usesEngine.TryGetValue(reference.FullName, out var below))
                {
                    var used = Assembly.Load(reference);
                    usesEngine[reference.FullName] = below = used == engine || UsesEngine(used);
                    if (below && used != engine)
                        found.Add(used);
                }
                uses |= below;
            }
            return uses;
        }
    }

    private static bool IsOfThePlatform(AssemblyName name) =>
        name.Name!.StartsWith("System", StringComparison.Ordinal)
        || name.Name.StartsWith("Microsoft", StringComparison.Ordinal);
}
