/*
 * Reports each required field that a template leaves null, on inactive components too; only null
 * counts, so an empty text or a zero passes.
 */
using System.Reflection;
using Lightbox;

namespace Lexaloo.Ui;

internal sealed class RequiredFieldCheck : ITemplateCheck
{
    public void Check(SceneObject template, TemplateFindings findings)
    {
        foreach (var component in template.Below<Component>(inactive: true))
        foreach (var field in TemplateField.AllOf(component))
        {
            if (field.Value is null && field.Member.IsDefined(typeof(RequireFieldAttribute)))
                findings.Error(component, $"{component.GetType().Name} needs {field.Member.Name}");
        }
    }
}
