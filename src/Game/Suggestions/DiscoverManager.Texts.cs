/*
 * Chooses the short text that tells why a player is suggested, by the source stored with him. On a
 * suggestion card a fixed reason comes first, then the average word score, then his presence. The
 * player card looks in its own table first and otherwise takes the text of the suggestion card.
 */
using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// Why somebody is suggested, in a few words.
public sealed partial class DiscoverManager
{
    /// <summary>
    /// Sources without an entry, such as ActiveFriends and PlayingNow, get the average or the
    /// presence instead.
    /// </summary>
    private static readonly Dictionary<SourceType, string> Reasons = new()
    {
        [SourceType.AcceptsChallenges] = "discover_accepts_challenges",
        [SourceType.Advanced] = "discover_advanced",
        [SourceType.Beginner] = "discover_beginner",
        [SourceType.GreatMatch] = "discover_great_match",
        [SourceType.Intermediate] = "discover_intermediate",
        [SourceType.NewFriends] = "discover_new_to_lexa",
        [SourceType.PlaysBackQuickly] = "discover_plays_back_quickly",
        [SourceType.ReactFriends] = "discover_friend",
        [SourceType.Rival] = "discover_rival",
        [SourceType.Secondary] = "discover_friend_of_friend",
        [SourceType.SimilarSkill] = "discover_similar_skill",
        [SourceType.SimilarVocabulary] = "discover_similar_vocabulary",
    };

    /// <summary>
    /// Both sources stand in Reasons too; these texts replace those on the player card only.
    /// </summary>
    private static readonly Dictionary<SourceType, string> ReasonsOnPlayerCard = new()
    {
        [SourceType.NewFriends] = "discover_profile_card_new_lxo",
        [SourceType.ReactFriends] = "discover_profile_card_is_back_lxo",
    };

    public string GetSubtitleForDiscoverCard(UserModel user)
    {
        var source = user.SourceSet.Value;
        if (Reasons.TryGetValue(source, out var key))
            return LocMain.Text(key);
        // The cast cuts off decimals: 0.9 becomes 0 and, like missing statistics, leads to the
        // presence text.
        var average = (int)(_statistics.GetStatsModel(user.HqxId)?.MoveScoreGraphLastMonthValue ?? 0);
        return
            source is SourceType.ActiveFriends or SourceType.PlayingNow
            && average > 0
            && Optimization.IsOn("show_avg_move_score")
            ? LocMain.Text("discover_avg_word", average)
            : PresenceTexts.Of(user, _presence, isShort: true);
    }

    /// <summary>Where there is room for more.</summary>
    public string GetSubtitleForPlayerCard(UserModel user) =>
        ReasonsOnPlayerCard.TryGetValue(user.SourceSet.Value, out var key)
            ? LocMain.Text(key)
            : GetSubtitleForDiscoverCard(user);
}
