/*
 * Declares the fetch of one user's badges, which BadgeService implements.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IBadgeService
{
    Task<ServiceClientResult<BadgesResponse>> FetchBadgesForUser(HqxId userId);
}
