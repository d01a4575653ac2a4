using System.Collections.Concurrent;
using System.Reflection;
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;

namespace Lexaloo.Ui;

/// <summary>
/// Finds the public members of view models by the names that templates give them. Each is searched once for its class;
/// what several members share the name of is refused.
/// </summary>
public static class ViewModelCacheManager
{
    /// <summary>Also static ones of the base classes.</summary>
    internal const BindingFlags Members =
        BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy;

    private static readonly ConcurrentDictionary<(Type Type, string MemberName), PropertyGetter> Properties = new();
    private static readonly ConcurrentDictionary<(Type Type, string MemberName), MethodInfo> Functions = new();

    public static PropertyGetter? GetPropertyInfo(object caller, string propertyName)
    {
        var key = (caller.GetType(), propertyName);
        if (Properties.TryGetValue(key, out var known))
            return known;
        if (FindProperty(caller.GetType(), propertyName) is { } property)
            return Properties[key] = PropertyGetter.Of(property);
        Log<ViewModelBase>.Info($"failed to find {propertyName} in {caller.GetType().Name}");
        return null;
    }

    public static MethodInfo? GetFunctionInfo(ViewModelBase caller, string functionName)
    {
        var key = (caller.GetType(), functionName);
        if (Functions.TryGetValue(key, out var known))
            return known;
        return caller.GetType().GetMethod(functionName) is { } function ? Functions[key] = function : null;
    }

    /// <summary>The value of an observable, or what is none itself.</summary>
    public static object? Unwrap(object? value) =>
        value?.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(Observable<>)
            ? GetPropertyInfo(value, nameof(Observable<>.Value))!.Read(value)
            : value;

    /// <summary>A property that everybody may read; also a static one, or one of a base class.</summary>
    internal static PropertyInfo? FindProperty(Type type, string name) =>
        type.GetProperty(name, Members) is { GetMethod.IsPublic: true } property ? property : null;
}
