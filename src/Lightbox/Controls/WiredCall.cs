using System.Collections.Concurrent;
using System.Reflection;
using Lightbox.Templates;

namespace Lightbox;

/// <summary>What a template lets a signal call: a method of an object's components, or a property to set.</summary>
public sealed class WiredCall
{
    private const BindingFlags Callable = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<
        (Type Owner, string Method, string? Value, Type? Given),
        MethodInfo?
    > Known = new();

    [Set]
    public SceneObject? On { get; set; }

    /// <summary>Of the first part that has it, or of the first of a class: Motion.Create.</summary>
    [Set]
    public string Method { get; set; } = "";

    /// <summary>Given to the method in place of the signal's own value.</summary>
    [Set]
    public string? Value { get; set; }

    /// <param name="given">The type of the signal's own value, if it has one.</param>
    /// <returns>What this calls, and on which part of the object; nothing when there is no such method.</returns>
    internal (StageItem Owner, MethodInfo Method)? Find(Type? given)
    {
        if (!On.IsAlive())
            return null;
        var (owner, name) = Method.LastIndexOf('.') is > 0 and var dot
            ? (Method[..dot], Method[(dot + 1)..])
            : (null, Method);
        if (owner is null && MethodOf(On, name, given) is { } own)
            return (On, own);
        foreach (var component in On.Components)
        {
            if ((owner is null || component.GetType().Name == owner) && MethodOf(component, name, given) is { } method)
                return (component, method);
        }
        return null;
    }

    /// <summary>A method that throws is logged with the path of its component.</summary>
    internal void Run(object? value, Type? type)
    {
        if (Find(type) is not var (owner, method))
        {
            if (On.IsAlive())
                HostLog.Error($"{On.Path} has no {Method} that this signal could call", On);
            return;
        }
        object?[]? arguments = method.GetParameters() is [var only]
            ? [Value is null ? value : TemplateText.Read(only.ParameterType, Value)]
            : null;
        try
        {
            method.Invoke(owner, BindingFlags.DoNotWrapExceptions, binder: null, arguments, culture: null);
        }
        catch (Exception error)
        {
            HostLog.Exception(error, owner);
        }
    }

    // The same few methods are called again and again, some of them in each frame.
    private MethodInfo? MethodOf(StageItem owner, string name, Type? given) =>
        Known.GetOrAdd((owner.GetType(), name, Value, given), static wanted =>
            MethodsOf(wanted.Owner, wanted.Method)
                .Concat(MethodsOf(wanted.Owner, "set_" + wanted.Method))
                .Where(method => Accepts(method.GetParameters(), wanted.Value, wanted.Given))
                .MaxBy(method => method.GetParameters().Length)
        );

    // To ask for all methods of a class would make an object for each, and keep it.
    private static IEnumerable<MethodInfo> MethodsOf(Type owner, string name) =>
        owner.GetMember(name, MemberTypes.Method, Callable).Cast<MethodInfo>();

    private static bool Accepts(ParameterInfo[] parameters, string? value, Type? given) =>
        parameters switch
        {
            [] => value is null,
            [var only] when value is null => only.ParameterType == given,
            [var only] => TemplateText.CanRead(only.ParameterType)
                && TemplateText.Read(only.ParameterType, value) is not null,
            _ => false,
        };
}
