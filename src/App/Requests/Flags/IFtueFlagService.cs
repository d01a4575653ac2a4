/*
 * Offers one question for the flags and a setter for each of the two kinds. Both setters answer
 * with the same type, so callers can treat them alike.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>What the player has unlocked and been introduced to.</summary>
public interface IFtueFlagService
{
    Task<ServiceClientResult<ProtoGetFtueFlagsResponse>> FetchFtueFlags();

    Task<ServiceClientResult<ProtoPostFtueFlagsGrantResponse>> SetFtueFlags(IEnumerable<PostFtueFlagJsonData> flags);

    Task<ServiceClientResult<ProtoPostFtueFlagsGrantResponse>> SetFeatureFlags(
        IEnumerable<PostFeatureFlagJsonData> featureFlags
    );
}
