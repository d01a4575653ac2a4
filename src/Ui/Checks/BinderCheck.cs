/*
 * Compares what each binder in a template names with the type of its host view model, and reports
 * every misfit as an error on the binder's field. Check gathers three kinds of problems: names
 * that are missing or ambiguous, properties whose type can't serve the field, and states that the
 * bound property can never have. The methods ask the host's type by reflection, not its current
 * values.
 */
using System.Collections;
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
            // A host that the binder has itself goes first, then one that is searched for. With
            // neither there is nothing to compare.
            if ((binder.HostViewModel ?? UIBinderBase.FindHost(binder)) is not { } host)
                continue;
            // The same binder may fit one host and not another, so the template is named where the
            // two come from different files.
            var user = findings.AreFromOneFile(binder, host) ? "" : $" (used in {template.Name})";
            var fields = TemplateField.AllOf(binder).ToArray();
            var problems = fields.SelectMany(field =>
                ProblemsOf(field, host.GetType())
                    .Concat(ProblemsOfTypes(field, host.GetType()))
                    .Select(text => (field, text))
            );
            if (binder is UIStateBinderBase { StateProperty: var property })
                problems = problems.Concat(ProblemsOfStates(fields, property, host.GetType()));
            foreach (var (field, text) in problems)
                findings.Error(binder, field, text + user);
        }
    }

    private static IEnumerable<string> ProblemsOf(TemplateField field, Type host)
    {
        var mark = BoundProperties.MarkOf(field);
        return from name in BoundProperties.NamesIn(field)
            let problem = mark is { Type: BindableMember.Function }
                ? ProblemOfFunction(host, name, mark.Parameters)
                : ProblemOfProperty(host, name)
            where problem is not null
            select problem;
    }

    private static IEnumerable<string> ProblemsOfTypes(TemplateField field, Type host)
    {
        if (field.Member.GetCustomAttribute<GivesAttribute>() is not { Type: var wanted } || field.Value is null)
            return [];
        // A property that isn't found yields null and is passed over, as a missing name is left to
        // ProblemsOf.
        return from name in BoundProperties.NamesIn(field)
            let given = ViewModelCacheManager.FindProperty(host, name) is { } property
                ? ValueOf(property.PropertyType)
                : null
            where given is not null && !CanBe(given, wanted)
            select $"{host.Name}.{name} gives {given.Name}, and {field.Member.Name} needs {wanted.Name}";
    }

    // As values are converted when they are read. What is known only then may be anything.
    private static bool CanBe(Type given, Type wanted) =>
        given.IsAssignableTo(wanted)
        || given == typeof(object)
        || given.IsAssignableTo(typeof(IEnumerable)) && given != typeof(string)
        || wanted == typeof(string)
        || IsNumber(given) && IsNumber(wanted);

    /// <summary>
    /// Bool and char are primitive too, so a bool passes where an int is wanted, as does an enum
    /// where a float is.
    /// </summary>
    private static bool IsNumber(Type type) => type.IsPrimitive || type.IsEnum;

    private static IEnumerable<(TemplateField Field, string Text)> ProblemsOfStates(
        TemplateField[] fields,
        PropertyIndexPair property,
        Type host
    )
    {
        if (StatesOf(host, property) is not { } known)
            return [];
        // An empty state is passed over. Case counts: a bool knows True and False, so a field that
        // says true is reported.
        return from field in fields
            where field.Member.IsDefined(typeof(BoundStateAttribute))
            let state = field.Value as string
            where !string.IsNullOrEmpty(state) && !known.Contains(state)
            select (field, $"{property.PropertyName} is never {state}: {string.Join(", ", known)}");
    }

    // None where a property may have any value.
    private static string[]? StatesOf(Type host, PropertyIndexPair property)
    {
        if (string.IsNullOrEmpty(property.PropertyName))
            return null;
        var type = ViewModelCacheManager.FindProperty(host, property.PropertyName)?.PropertyType;
        // An index picks one element, so a bool array with index 2 has the states of a bool. With
        // a negative index it stays an array, which has no known states.
        if (property.Index >= 0 && type is { IsArray: true })
            type = type.GetElementType();
        type = type is null ? null : ValueOf(type);
        return type == typeof(bool) ? [bool.TrueString, bool.FalseString]
            : type is { IsEnum: true } ? Enum.GetNames(type)
            : null;
    }

    // Of an observable, or of a value that may be missing.
    private static Type ValueOf(Type type) =>
        type is { IsGenericType: true, GenericTypeArguments: [var inner] } && !type.IsAssignableTo(typeof(IEnumerable))
            ? inner
            : type;

    /// <summary>
    /// Counting tells a missing name from an ambiguous one. Only public getters count, so a
    /// property that can just be written is reported as missing.
    /// </summary>
    private static string? ProblemOfProperty(Type host, string name) =>
        host.GetProperties(ViewModelCacheManager.Members)
            .Count(property => property.Name == name && property.GetMethod?.IsPublic == true) switch
        {
            0 => $"{host.Name} has no property {name}",
            1 => null,
            _ => $"{host.Name} has several properties called {name}",
        };

    /// <summary>
    /// The name must belong to exactly one public method, so an overload is a problem even if one
    /// of them fits. Parameter types must be the same and in the same order: a method that takes an
    /// object doesn't fit a given string.
    /// </summary>
    private static string? ProblemOfFunction(Type host, string name, IReadOnlyList<Type> given) =>
        Array.FindAll(host.GetMethods(), method => method.Name == name) switch
        {
            [] => $"{host.Name} has no function {name}",
            [var only] when only.GetParameters().Select(static one => one.ParameterType).SequenceEqual(given) => null,
            [_] => $"{host.Name}.{name} should take ({string.Join(", ", given.Select(static type => type.Name))})",
            _ => $"{host.Name} has several functions called {name}",
        };
}
