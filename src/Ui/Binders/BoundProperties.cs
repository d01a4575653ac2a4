using System.Reflection;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>What the settings of a binder name in its view model.</summary>
internal static class BoundProperties
{
    /// <summary>The properties that a binder reads.</summary>
    public static IEnumerable<string> Of(UIBinderBase binder) =>
        from field in TemplateField.AllOf(binder)
        where MarkOf(field) is not { Type: BindableMember.Function }
        from name in NamesIn(field)
        select name;

    public static BindablePropertyAttribute? MarkOf(TemplateField field) =>
        field.Member.GetCustomAttribute<BindablePropertyAttribute>();

    public static IEnumerable<string> NamesIn(TemplateField field)
    {
        IEnumerable<string> names = field.Value switch
        {
            PropertyIndexPair pair => [pair.PropertyName],
            IEnumerable<PropertyIndexPair> pairs => pairs.Select(static pair => pair.PropertyName),
            string name when MarkOf(field) is not null => [name],
            IEnumerable<string> several when MarkOf(field) is not null => several,
            _ => [],
        };
        return names.Where(static name => !string.IsNullOrEmpty(name));
    }
}
