using System.Collections;
using System.Reflection;

namespace Lightbox;

/// <summary>A field that templates set, on a component or on a record that one of its fields holds.</summary>
public sealed record TemplateField(object Owner, MemberInfo Member, object? Value)
{
    public static IEnumerable<TemplateField> AllOf(Component component) => Of(component);

    private static IEnumerable<TemplateField> Of(object owner) =>
        from member in Settable.Of(owner.GetType())
        let value = member.Read(owner)
        from field in Within(value).Prepend(new(owner, member.Member, value))
        select field;

    private static IEnumerable<TemplateField> Within(object? value) =>
        value switch
        {
            null or string or StageItem => [],
            IEnumerable list => list.Cast<object?>().SelectMany(Within),
            _ => Of(value),
        };
}
