using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>Keeps whom the player likes most to play with.</summary>
public sealed class FavoriteFriendsService(IQSRService service) : HqxClient(service)
{
    /// <param name="ids">The whole list, which replaces the old one.</param>
    public Task<ServiceClientResult<FavoriteFriendsModifyResponse>> AddOrRemoveFavorites(IEnumerable<Pid> ids) =>
        Send<FavoriteFriendsModifyResponse>(
            WebMethod.Patch,
            "favorite_friends",
            new FavoriteFriendsModifyResponse { FavoriteFriendsIds = [.. ids] },
            with: Quietly
        );
}
