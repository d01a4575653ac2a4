/*
 * Warns of a template's field that was changed from its default although the sibling property it
 * depends on keeps it from having an effect.
 */
using System.Reflection;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>What a template writes has an effect.</summary>
internal sealed class IdleSettingCheck : ITemplateCheck
{
    public void Check(SceneObject template, TemplateFindings findings)
    {
        foreach (var component in template.Below<Component>(inactive: true))
        foreach (var field in TemplateField.AllOf(component))
        {
            // The default is read from a newly created owner, so a field left at its default
            // brings no warning.
            if (
                field.Member.GetCustomAttribute<ShowWhenSiblingAttribute>() is { } mark
                && !mark.DoesDependencyPass(Read(field.Owner, mark.Target))
                && !Equals(field.Value, Read(Activator.CreateInstance(field.Owner.GetType())!, field.Member.Name))
            )
                findings.Warning(component, field, $"{field.Member.Name} has no effect with this {mark.Target}");
        }
    }

    /// <summary>
    /// The name must be that of a public property.
    /// </summary>
    private static object? Read(object owner, string property) =>
        owner.GetType().GetProperty(property)!.GetValue(owner);
}
