/*
 * Each group is one bit, so a player can be in several at once: CurrentOpponents and
 * RecentOpponents together are 4 | 8 = 12. The value 0 is no group, which merging and pruning
 * accept as such.
 */
namespace Lexaloo.Game;

/// <summary>Why a player is known. Whoever is in no group is forgotten.</summary>
[Flags]
public enum UserGroup
{
    BlockedUser = 1 << 1,
    CurrentOpponents = 1 << 2,
    RecentOpponents = 1 << 3,
    FacebookFriends = 1 << 4,
    DiscoverCandidates = 1 << 5,
    MatchOfTheDay = 1 << 6,
    Miscellaneous = 1 << 7,
    Memories = 1 << 8,
    OpenPracticePartners = 1 << 9,
    Party = 1 << 10,
    PracticePartners = 1 << 11,
    RewardedLeaderboards = 1 << 12,
    QuickPlayEventsLeaderboards = 1 << 13,
    Guilds = 1 << 14,
    CelebrityPracticePartners = 1 << 15,
    VadevIdeveRecommendations = 1 << 16,
    AutostartFriends = 1 << 17,
    FavoriteFriend = 1 << 18,
    DoziRodoLeaderboard = 1 << 19,
}
