using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using Brisko.Core.QLogger;

namespace Brisko.Core.Util;

/// <summary>
/// Reaches classes that are known only by their full names and that a build may lack. Start-up lists those that
/// it has; nothing else is ever found.
/// </summary>
public static class ReflectionHelper
{
    private static readonly ConcurrentDictionary<string, Type> Types = [];

    /// <param name="name">By which others look for it, if that isn't its full name.</param>
    public static void Register(Type type, string? name = null) => Types[name ?? type.FullName!] = type;

    public static bool TryResolveType(string qualifiedTypeName, [NotNullWhen(true)] out Type? type) =>
        Types.TryGetValue(qualifiedTypeName, out type);

    /// <summary>Creates an instance with the constructor that takes the arguments.</summary>
    public static bool TryResolve<T>(string qualifiedTypeName, [NotNullWhen(true)] out T? result, params object?[] args)
    {
        result = default;
        if (!TryResolveType(qualifiedTypeName, out var type))
            return false;
        try
        {
            result = (T)Activator.CreateInstance(type, args)!;
            return true;
        }
        catch (Exception e)
        {
            Log<T>.Error(e, "Exception creating instance via ReflectionHelper.TryResolve():");
            return false;
        }
    }

    /// <summary>Reads a static property; a value that is no T counts as the default one.</summary>
    public static bool TryGetProperty<T>(string qualifiedTypeName, string propertyName, out T? value)
    {
        value = default;
        if (!TryResolveType(qualifiedTypeName, out var type) || type.GetProperty(propertyName) is not { } property)
            return false;
        if (property.GetValue(null) is T found)
            value = found;
        return true;
    }
}
