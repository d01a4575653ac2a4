/*
 * Fetches a user's badges with one GET. The badge types come from the enum itself, so a valid name
 * added to BadgeType is asked for without a change here.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class BadgeService(IQSRService service) : HqxClient(service), IBadgeService
{
    public Task<ServiceClientResult<BadgesResponse>> FetchBadgesForUser(HqxId userId) =>
        Get<BadgesResponse>(
            "badges",
            [("user_id", userId), ("badge_types", string.Join(',', EnumUtils.GetValidNames<BadgeType>()))],
            hash: userId.ToString()
        );
}
