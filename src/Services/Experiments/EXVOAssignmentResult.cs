using Brisko.Core.ErrorHandling;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.EXVO;

/// <summary>The variant of an experiment that a player gets, with the values that make it up.</summary>
public class EXVOAssignmentResult : Result<AssignmentError>
{
    /// <summary>All of the result stays empty when one of the values can't be.</summary>
    public EXVOAssignmentResult(
        string experiment,
        string variant,
        IReadOnlyDictionary<string, string> variables,
        string? payload
    )
    {
        var checks = new MultiPreconditions();
        checks.True(!string.IsNullOrEmpty(experiment), "!string.IsNullOrEmpty(experiment)");
        checks.True(!string.IsNullOrEmpty(variant), "!string.IsNullOrEmpty(variant)");
        checks.True(payload != string.Empty, "payload != String.Empty");
        checks.NotNull(variables, "variables");
        if (!checks.IsSuccessful)
            return;
        Experiment = experiment;
        Variant = variant;
        Variables = variables;
        Payload = payload;
    }

    public EXVOAssignmentResult(ErrorInfo<AssignmentError> error)
        : base(error) { }

    public string? Experiment { get; }

    public string? Variant { get; }

    public IReadOnlyDictionary<string, string>? Variables { get; }

    /// <summary>What the service wants back with events that belong to the experiment.</summary>
    public string? Payload { get; }
}
