using System.Globalization;
using System.Reflection;

namespace Lightbox;

/// <summary>What a template lets a signal call: a method of an object's components, or a property to set.</summary>
public sealed class WiredCall
{
    private const BindingFlags Callable = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    [Set]
    public SceneObject? On { get; set; }

    [Set]
    public string Method { get; set; } = "";

    /// <summary>Given to the method in place of the signal's own value.</summary>
    [Set]
    public string? Value { get; set; }

    /// <summary>The method that this would call, for a signal that gives a value of some type, or none.</summary>
    internal static MethodInfo? Find(Type owner, string name, bool hasText, Type? given)
    {
        var method = owner
            .GetMethods(Callable)
            .Where(method => method.Name == name || method.Name == "set_" + name)
            .Where(method => Accepts(method.GetParameters(), hasText, given))
            .MaxBy(method => method.GetParameters().Length);
        return method;
    }

    internal void Run(object? given, Type? givenType)
    {
        if (!On.IsAlive())
            return;
        foreach (var owner in On.Components.Prepend<StageItem>(On))
        {
            if (Find(owner.GetType(), Method, Value is not null, givenType) is not { } method)
                continue;
            var parameters = method.GetParameters();
            method.Invoke(
                owner,
                parameters.Length == 0 ? [] : [Value is null ? given : Read(parameters[0].ParameterType)]
            );
            return;
        }
        HostLog.Error($"{On.Path} has nothing called {Method} that a signal could call", On);
    }

    private static bool Accepts(ParameterInfo[] parameters, bool hasText, Type? given) =>
        parameters.Length == 0
            ? !hasText
            : parameters.Length == 1
                && (hasText ? IsReadable(parameters[0].ParameterType) : parameters[0].ParameterType == given);

    private static bool IsReadable(Type type) => type.IsEnum || type.IsAssignableTo(typeof(IConvertible));

    private object Read(Type type) =>
        type.IsEnum
            ? Enum.Parse(type, Value!, ignoreCase: true)
            : Convert.ChangeType(Value!, type, CultureInfo.InvariantCulture);
}
