using Brisko.Core.Util;

namespace Brisko.Plenk.Services.EXVO;

public sealed class AssignmentsResult : Result<EXVOServiceError>
{
    public AssignmentsResult(IReadOnlyDictionary<string, EXVOAssignmentResult> assignments) =>
        Assignments = assignments;

    public AssignmentsResult(ErrorInfo<EXVOServiceError> error)
        : base(error) { }

    /// <summary>By the name of the experiment. One that the service doesn't know of is missing.</summary>
    public IReadOnlyDictionary<string, EXVOAssignmentResult> Assignments { get; } =
        new Dictionary<string, EXVOAssignmentResult>();
}
