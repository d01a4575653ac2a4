using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class NetworkAccountService(IQSRService service) : HqxClient(service), INetworkAccountService
{
    protected override string Server => Settings.NetworkAccountServer;

    public Task<ServiceClientResult<NetworkAccountUpdateProfileResponse>> UpdateProfile(
        IReadOnlyDictionary<string, object?> updatedFields,
        bool mustArrive = false
    ) =>
        Put<NetworkAccountUpdateProfileResponse>(
            "profiles",
            new { profile = updatedFields },
            with: mustArrive
                ? MustArrive(
                    new ProfileChange(updatedFields),
                    latestOf: string.Join(',', updatedFields.Keys),
                    isQuiet: true
                )
                : Quietly
        );

    public Task<ServiceClientResult<NetworkAccountBlockedUsersFetchResponse>> FetchBlockedUsers() =>
        Get<NetworkAccountBlockedUsersFetchResponse>("blocked_list");

    public Task<ServiceClientResult<NetworkAccountBlockedUsersFetchResponse>> BlockUser(IEnumerable<HqxId> users) =>
        Post<NetworkAccountBlockedUsersFetchResponse>(
            "block",
            new { hqx_users = users.Select(user => new { hqx_id = user }) }
        );
}
