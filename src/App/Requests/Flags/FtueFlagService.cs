/*
 * Reads the player's flags and grants new ones. Both setters fill one list of the same request
 * type and leave the rest to Set.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class FtueFlagService(IQSRService service) : HqxClient(service), IFtueFlagService
{
    public Task<ServiceClientResult<ProtoGetFtueFlagsResponse>> FetchFtueFlags() =>
        Get<ProtoGetFtueFlagsResponse>("ftue", id: "get_ftue_flags");

    /// <summary>
    /// The spread copies the sequence into the request at once, so a lazy one is run through here.
    /// </summary>
    public Task<ServiceClientResult<ProtoPostFtueFlagsGrantResponse>> SetFtueFlags(
        IEnumerable<PostFtueFlagJsonData> flags
    ) => Set(new() { Flags = [.. flags] });

    public Task<ServiceClientResult<ProtoPostFtueFlagsGrantResponse>> SetFeatureFlags(
        IEnumerable<PostFeatureFlagJsonData> featureFlags
    ) => Set(new() { FeatureFlags = [.. featureFlags] });

    /// <summary>
    /// Path and id are the same for both kinds.
    /// </summary>
    private Task<ServiceClientResult<ProtoPostFtueFlagsGrantResponse>> Set(PostFtueFlagJsonRequest flags) =>
        Post<ProtoPostFtueFlagsGrantResponse>("ftue/grant", flags, id: "set_ftue_flags", with: Quietly);
}
