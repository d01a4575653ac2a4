using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public static class GrantFailure
{
    extension(ServiceClientResult<GrantPackageResponse> answer)
    {
        /// <summary>None when the package came.</summary>
        public GrantFailureReason? Failure =>
            answer.Verdict switch
            {
                Verdict.Taken => null,
                Verdict.Open => GrantFailureReason.ConnectionError,
                _ => answer.Response?.Status switch
                {
                    404 => GrantFailureReason.Expired,
                    412 or 422 => GrantFailureReason.Claimed,
                    _ => GrantFailureReason.Unknown,
                },
            };
    }
}
