using System.Reflection;
using Lexaloo.Common.Localisation;

namespace Lexaloo.App;

/// <summary>Finds the keys of texts that stand in the code, as fields and as properties without arguments.</summary>
public static class KeysInCode
{
    private const BindingFlags Any = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <param name="program">Its own keys, and those of all that it uses.</param>
    public static IEnumerable<(LocKey Key, string Source)> Find(Assembly program)
    {
        var all = new Dictionary<string, Assembly> { [program.FullName!] = program };
        AddUsed(program, all);
        return from assembly in all.Values
            from type in assembly.GetTypes()
            // The compiler keeps the outlines of extensions in types of its own.
            where !type.ContainsGenericParameters && !type.Name.StartsWith('<')
            from key in KeysOf(type)
            select (key, $"{type.FullName} in {assembly.GetName().Name}");
    }

    private static void AddUsed(Assembly assembly, Dictionary<string, Assembly> all)
    {
        foreach (var name in assembly.GetReferencedAssemblies())
        {
            if (
                all.ContainsKey(name.FullName)
                || !File.Exists(Path.Combine(AppContext.BaseDirectory, $"{name.Name}.dll"))
            )
                continue;
            var used = Assembly.Load(name);
            all.Add(name.FullName, used);
            AddUsed(used, all);
        }
    }

    private static IEnumerable<LocKey> KeysOf(Type type) =>
        type.GetFields(Any)
            .Where(static field => field.FieldType == typeof(LocKey))
            .Select(static field => field.GetValue(null))
            .Concat(
                type.GetMethods(Any)
                    .Where(static method => method.ReturnType == typeof(LocKey) && method.GetParameters() is [])
                    .Select(static method => method.Invoke(null, null))
            )
            .OfType<LocKey>();
}
