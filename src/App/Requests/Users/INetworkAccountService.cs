/*
 * Changes the profile of the network account, and fetches or extends the players it blocks.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface INetworkAccountService
{
    /// <param name="updatedFields">Only what changes, under the keys of <see cref="Profile"/>.</param>
    Task<ServiceClientResult<NetworkAccountUpdateProfileResponse>> UpdateProfile(
        IReadOnlyDictionary<string, object?> updatedFields,
        bool mustArrive = false
    );

    Task<ServiceClientResult<NetworkAccountBlockedUsersFetchResponse>> FetchBlockedUsers();

    /// <summary>
    /// Answers with the same type as FetchBlockedUsers, so callers can treat both answers alike.
    /// </summary>
    Task<ServiceClientResult<NetworkAccountBlockedUsersFetchResponse>> BlockUser(IEnumerable<HqxId> users);
}
