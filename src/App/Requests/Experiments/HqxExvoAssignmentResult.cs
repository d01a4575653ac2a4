/*
 * Adds the changed game rows to an experiment's assignment. HqxExvoService makes it for an answer
 * without an error, with an empty dictionary when there are no changes.
 */
using Brisko.Plenk.Services.EXVO;
using Newtonsoft.Json.Linq;

namespace Lexaloo.App;

public sealed class HqxExvoAssignmentResult(
    string experiment,
    string variant,
    IReadOnlyDictionary<string, string> variables,
    IReadOnlyDictionary<string, JToken> exvoConfig,
    string? payload
) : EXVOAssignmentResult(experiment, variant, variables, payload)
{
    /// <summary>Changes of the game's rows while the experiment runs.</summary>
    public IReadOnlyDictionary<string, JToken> ExvoConfig => exvoConfig;
}
