/*
 * Picks the line of text shown with a suggested player from the source of the suggestion. The
 * player card looks in its own small table first, then falls back to GetSubtitle, which tries the
 * general table and at last describes the player's presence.
 */
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Says in a few words why somebody is suggested.</summary>
public static class DiscoverTexts
{
    /// <summary>
    /// PlayingNow, ActiveFriends and PickMyMatch have no key, so GetSubtitle shows presence for
    /// them.
    /// </summary>
    private static readonly Dictionary<SourceType, string> Keys = new()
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
    /// Overrides Keys on the player card only: NewFriends gets its own text there, while Rival
    /// still ends at "discover_rival".
    /// </summary>
    private static readonly Dictionary<SourceType, string> KeysOnCard = new()
    {
        [SourceType.NewFriends] = "discover_profile_card_new_lxo",
        [SourceType.ReactFriends] = "discover_profile_card_is_back_lxo",
    };

    public static string GetSubtitle(UserModel user, PresenceManager presence) =>
        Keys.TryGetValue(user.SourceSet.Value, out var key)
            ? Translate(key)
            : PresenceTexts.Of(user, presence, isShort: true);

    /// <summary>Where there is room for more.</summary>
    public static string GetSubtitleForPlayerCard(UserModel user, PresenceManager presence) =>
        KeysOnCard.TryGetValue(user.SourceSet.Value, out var key) ? Translate(key) : GetSubtitle(user, presence);

    /// <summary>
    /// Gives an empty text while no packages are loaded. The presence text doesn't step in then,
    /// since the source did have a key.
    /// </summary>
    private static string Translate(string key) => LocUtils.Packages?.Translator.T(LocMain.Key(key)) ?? "";
}
