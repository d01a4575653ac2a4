/*
 * Goes through the components of a template and their fields, and looks up each call of those that
 * hold an `ISignal`. A failed lookup is recorded and the walk goes on, so one run reports them
 * all.
 */
namespace Lightbox;

/// <summary>Every call that a template wires has something to call.</summary>
internal sealed class WiredCallCheck : ITemplateCheck
{
    public void Check(SceneObject template, TemplateFindings findings)
    {
        foreach (var component in template.Below<Component>(inactive: true))
        foreach (var field in TemplateField.AllOf(component))
        {
            if (field.Value is not ISignal signal)
                continue;
            foreach (var call in signal.Calls)
            {
                // The signal's value type takes part in the lookup, not the method's name alone.
                if (call.Find(signal.ValueType) is null)
                    findings.Error(
                        component,
                        field,
                        $"{field.Member.Name} calls {call.Method}, which {call.On?.Name ?? "nothing"} lacks"
                    );
            }
        }
    }
}
