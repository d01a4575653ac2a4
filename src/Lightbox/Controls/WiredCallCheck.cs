using System.Collections;

namespace Lightbox;

/// <summary>Every call that a template wires has something to call.</summary>
internal sealed class WiredCallCheck : ITemplateCheck
{
    public void Check(SceneObject template, TemplateFindings findings)
    {
        foreach (var component in template.Below<Component>(inactive: true))
        foreach (
            var (name, signal) in Settable.Of(component.GetType()).SelectMany(member => SignalsOf(member, component))
        )
        foreach (var call in signal.Calls)
        {
            if (call.Find(signal.ValueType) is null)
                findings.Error(component, $"{name} calls {call.Method}, which {call.On?.Name ?? "nothing"} lacks");
        }
    }

    // Records and lists in a field may have signals too.
    private static IEnumerable<(string Name, ISignal Signal)> SignalsOf(Settable member, object owner) =>
        SignalsIn(member.Read(owner), member.Name);

    private static IEnumerable<(string Name, ISignal Signal)> SignalsIn(object? value, string name) =>
        value switch
        {
            null or string or StageItem => [],
            ISignal signal => [(name, signal)],
            IEnumerable list => list.Cast<object?>().SelectMany(item => SignalsIn(item, name)),
            _ => Settable.Of(value.GetType()).SelectMany(member => SignalsOf(member, value)),
        };
}
