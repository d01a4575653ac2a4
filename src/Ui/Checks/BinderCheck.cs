using System.Reflection;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Everything that a binder names is there in its view model. A part without a view model of its own is looked at in each
/// template that uses it.
/// </summary>
internal sealed class BinderCheck : ITemplateCheck
{
    public void Check(SceneObject template, TemplateFindings findings)
    {
        foreach (var binder in template.Below<UIBinderBase>(inactive: true))
        {
            if (binder.BindEvents == BindEvents.None && binder.NeedsBindEvents)
                findings.Warning(binder, $"nothing lets {binder.GetType().Name} bind: set its bindEvents");
            if ((binder.HostViewModel ?? UIBinderBase.FindHost(binder)) is not { } host)
                continue;
            var user = findings.AreFromOneFile(binder, host) ? "" : $" (used in {template.Name})";
            foreach (var problem in TemplateField.AllOf(binder).SelectMany(field => ProblemsOf(field, host.GetType())))
                findings.Error(binder, problem + user);
        }
    }

    private static IEnumerable<string> ProblemsOf(TemplateField field, Type host)
    {
        var mark = field.Member.GetCustomAttribute<BindablePropertyAttribute>();
        var names = field.Value switch
        {
            PropertyIndexPair pair => [pair.PropertyName],
            IEnumerable<PropertyIndexPair> pairs => pairs.Select(static pair => pair.PropertyName),
            string name when mark is not null => [name],
            _ => [],
        };
        return from name in names
            where !string.IsNullOrEmpty(name)
            let problem = mark is { Type: BindableMember.Function }
                ? ProblemOfFunction(host, name, mark.Parameters)
                : ProblemOfProperty(host, name)
            where problem is not null
            select problem;
    }

    private static string? ProblemOfProperty(Type host, string name) =>
        host.GetProperties().Count(property => property.Name == name && property.GetMethod?.IsPublic == true) switch
        {
            0 => $"{host.Name} has no property {name}",
            1 => null,
            _ => $"{host.Name} has several properties called {name}",
        };

    private static string? ProblemOfFunction(Type host, string name, IReadOnlyList<Type> given) =>
        Array.FindAll(host.GetMethods(), method => method.Name == name) switch
        {
            [] => $"{host.Name} has no function {name}",
            [var only] when only.GetParameters().Select(static one => one.ParameterType).SequenceEqual(given) => null,
            [_] => $"{host.Name}.{name} should take ({string.Join(", ", given.Select(static type => type.Name))})",
            _ => $"{host.Name} has several functions called {name}",
        };
}
