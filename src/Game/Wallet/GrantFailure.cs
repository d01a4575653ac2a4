/*
 * Sorts the answer to a package grant into a reason for failure. The order counts: the verdict
 * comes before the status, so an open one is a connection error even with status 404.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public static class GrantFailure
{
    extension(ServiceClientResult<GrantPackageResponse> answer)
    {
        /// <summary>None when the package came.</summary>
        public GrantFailureReason? Failure =>
            answer switch
            {
                { Verdict: Verdict.Taken } => null,
                { Verdict: Verdict.Open } => GrantFailureReason.ConnectionError,
                { Response.Status: 404 } => GrantFailureReason.Expired,
                { Response.Status: 412 or 422 } => GrantFailureReason.Claimed,
                _ => GrantFailureReason.Unknown,
            };
    }
}
