/*
 * Turns the service's JSON answer into an AssignmentsResult, with errors kept at two levels. Read
 * passes the answer to ServiceUtils.ExtractResponse with ReadAnswer as the parser. An error object
 * at the top fails the whole result, while one inside an element of the data list fails only that
 * experiment's entry.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.EXVO;

internal static class AssignmentsReader
{
    public static AssignmentsResult Read(ServiceClientResult<Dictionary<string, object?>> answer) =>
        ServiceUtils.ExtractResponse(
            answer,
            ErrorCodes<EXVOServiceError>.All,
            EXVOServiceError.Unknown,
            EXVOServiceError.ImplementationError,
            ReadAnswer,
            error => new AssignmentsResult(error)
        );

    private static AssignmentsResult ReadAnswer(Dictionary<string, object?> json)
    {
        if (CollectionsUtil.GetDictionary(json, "error") is { } error)
            return new(ErrorCodes<EXVOServiceError>.Read(error, EXVOServiceError.Unknown));

        var assignments = new Dictionary<string, EXVOAssignmentResult>();
        foreach (var element in CollectionsUtil.GetListOrThrow<Dictionary<string, object?>>(json, "data")!)
        {
            var name = CollectionsUtil.GetStringOrThrow(element!, "experiment");
            var assignment = ReadAssignment(name, element!);
            // A caller who asked for many need not look at each.
            assignment.PreventUncheckedError();
            // The indexer lets a later element with the same experiment name replace an earlier
            // one, where Add would throw.
            assignments[name] = assignment;
        }
        return new(assignments);
    }

    private static EXVOAssignmentResult ReadAssignment(string experiment, Dictionary<string, object?> json)
    {
        // An element with an error is read no further, so it needs no variant.
        if (CollectionsUtil.GetDictionary(json, "error") is { } error)
            return new(ErrorCodes<AssignmentError>.Read(error, AssignmentError.Unknown));

        // Never null, so the variables check in EXVOAssignmentResult passes even when nothing is
        // added.
        var variables = new Dictionary<string, string>();
        CollectionsUtil.SafeForEach<string>(CollectionsUtil.GetDictionaryOrDefault(json, "variables"), (name, value) =>
            variables[name] = value
        );
        return new(
            experiment,
            CollectionsUtil.GetStringOrThrow(json, "variant"),
            variables,
            CollectionsUtil.GetString(json, "eventPayload")
        );
    }
}
