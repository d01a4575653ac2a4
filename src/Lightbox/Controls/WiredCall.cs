using System.Reflection;
using Lightbox.Templates;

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

    /// <param name="given">The type of the signal's own value, if it has one.</param>
    /// <returns>What this calls, and on which part of the object; nothing when there is no such method.</returns>
    internal (StageItem Owner, MethodInfo Method)? Find(Type? given)
    {
        if (!On.IsAlive())
            return null;
        foreach (var owner in On.Components.Prepend<StageItem>(On))
        {
            var method = owner
                .GetType()
                .GetMethods(Callable)
                .Where(method => method.Name == Method || method.Name == "set_" + Method)
                .Where(method => Accepts(method.GetParameters(), given))
                .MaxBy(method => method.GetParameters().Length);
            if (method is not null)
                return (owner, method);
        }
        return null;
    }

    internal void Run(object? value, Type? type)
    {
        if (Find(type) is not var (owner, method))
        {
            if (On.IsAlive())
                HostLog.Error($"{On.Path} has no {Method} that this signal could call", On);
            return;
        }
        var parameters = method.GetParameters();
        if (parameters.Length == 0)
            method.Invoke(owner, null);
        else
            method.Invoke(owner, [Value is null ? value : TemplateText.Read(parameters[0].ParameterType, Value)]);
    }

    private bool Accepts(ParameterInfo[] parameters, Type? given) =>
        parameters switch
        {
            [] => Value is null,
            [var only] when Value is null => only.ParameterType == given,
            [var only] => TemplateText.CanRead(only.ParameterType)
                && TemplateText.Read(only.ParameterType, Value) is not null,
            _ => false,
        };
}
