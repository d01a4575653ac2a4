/*
 * Takes the place of the base class's way to ask for assignments and sends the question to the
 * game's back end. Ask first sorts out failures of the whole request, then has Read turn each
 * entry into an assignment. An entry with an error of its own spoils only itself, and the others
 * stay usable.
 */
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.EXVO;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>Asks the game's back end which variants of the experiments the player gets.</summary>
public sealed class HqxExvoService(
    ServiceClientBase serviceClient,
    ServicesSettings settings,
    DeviceInfoBase deviceInfo,
    IQSRService service
) : EXVOService(serviceClient, settings, deviceInfo)
{
    protected override async Task<AssignmentsResult> Ask(Dictionary<string, object?> request)
    {
        // The request is built by hand, as this class derives from EXVOService and not from
        // HqxClient.
        var answer = await service.Send<HqxExvoAssignmentResponse>(
            new QSRRequest("post_assignments", "hqx_monolith")
            {
                Service = service.Settings.HqxServer,
                Method = "assignments",
                Data = request,
            },
            WebMethod.Post
        );
        // A failed request has no error code of an experiment, so it counts as an internal error,
        // with its message kept.
        if (!answer.IsSuccessful)
            return new(new ErrorInfo<EXVOServiceError>(EXVOServiceError.InternalError, answer.ErrorInfo!.Message));
        // The request may succeed and its body still hold an error for the whole question. Unknown
        // is the fallback passed for its code.
        if (answer.ResponseValue?.Error is { } error)
            return new(GetError(error.Code ?? "", error.Message ?? "", EXVOServiceError.Unknown));

        var assignments = new Dictionary<string, EXVOAssignmentResult>();
        foreach (var data in answer.ResponseValue?.Data ?? [])
        {
            // The name is the key below, and Read relies on it being there.
            if (string.IsNullOrEmpty(data?.Experiment))
                continue;
            var assignment = Read(data);
            // A caller who asked for many need not look at each.
            assignment.PreventUncheckedError();
            // If an experiment comes twice, the later entry replaces the earlier one.
            assignments[data.Experiment] = assignment;
        }
        return new(assignments);
    }

    private static EXVOAssignmentResult Read(HqxExvoAssignmentData data) =>
        data.Error is { } error
            ? new EXVOAssignmentResult(GetError(error.Code ?? "", error.Message ?? "", AssignmentError.Unknown))
            : new HqxExvoAssignmentResult(
                data.Experiment!,
                data.Variant ?? "",
                data.Variables ?? [],
                data.ExvoConfig ?? [],
                data.EventPayload
            );
}
