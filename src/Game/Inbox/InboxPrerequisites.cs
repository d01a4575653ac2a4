using Lexaloo.App;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Game;

/// <summary>For which players of an experiment a message is, as {"experiments":{"lxo3_inbox_prereq_1":{"a":true}}}.</summary>
internal static class InboxPrerequisites
{
    private static readonly ExvoOptimization[] Experiments =
    [
        ExvoOptimizations.InboxPrereq1,
        ExvoOptimizations.InboxPrereq2,
        ExvoOptimizations.InboxPrereq3,
        ExvoOptimizations.InboxPrereq4,
        ExvoOptimizations.InboxPrereq5,
    ];

    /// <summary>The first experiment that is named decides. Each of its variables must be as the message says, or off.</summary>
    public static bool AreMet(JObject needed, Func<ExvoOptimization, ExvoResult?> find) =>
        needed["experiments"] is JObject experiments
        && Array.Find(Experiments, one => experiments.ContainsKey(one.Name)) is { } experiment
        && experiments[experiment.Name] is JObject { HasValues: true } wanted
        && find(experiment)?.Variables is { Count: > 0 } variables
        && variables.All(variable => IsTrue(variable.Value) == IsTrue($"{wanted[variable.Key]}"));

    private static bool IsTrue(string? value) => bool.TryParse(value, out var isTrue) && isTrue;
}
