/*
 * Keeps the ids of friends invited with success; being a set, it ignores repeats.
 */
namespace Lexaloo.People;

public sealed class TieredReferralManagerModel
{
    public HashSet<HqxId> InvitedFriendsIds { get; } = [];
}
