using System.Reflection;
using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>The texts and rows that templates name are there.</summary>
internal sealed class NamesInTemplates(ContentPacker content) : ITemplateCheck
{
    // The rest of such a key comes with a number.
    private const string Ordinal = ".ordinal";

    public void Check(SceneObject template, TemplateFindings findings)
    {
        foreach (var component in template.Below<Component>(inactive: true))
        foreach (var field in TemplateField.AllOf(component))
        foreach (var name in field.Value as IEnumerable<string> ?? [field.Value as string ?? ""])
        {
            if (name != "" && ProblemOf(field, name) is { } problem)
                findings.Error(component, field, problem);
        }
    }

    private string? ProblemOf(TemplateField field, string name)
    {
        if (field.Member.IsDefined(typeof(TextKeyAttribute)))
        {
            var package = PackageBeside(field);
            return name.EndsWith(Ordinal, StringComparison.Ordinal) || content.HasText(package, name)
                ? null
                : $"there is no text {name} in the package {package}";
        }
        return field.Member.GetCustomAttribute<RowIdAttribute>() is not { } row || content.HasRow(row.Record, name)
            ? null
            : $"there is no {row.Record.Name} {name}";
    }

    private static string PackageBeside(TemplateField field) =>
        field.Owner.GetType().GetProperty("LocPackage")?.GetValue(field.Owner) is string { Length: > 0 } package
            ? package
            : LocMain.Package;
}
