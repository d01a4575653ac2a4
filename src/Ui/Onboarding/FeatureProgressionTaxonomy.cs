/*
 * Turns the steps of feature progression into counters. The public methods all go through the
 * private Log, which hands them to Counters.Count with the milestone as attribute. Where moves
 * matter, those still to make are the value and those made are the genus; views and clicks pass
 * null as value.
 */
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

public static class FeatureProgressionTaxonomy
{
    private const string Counter = "feature_progression";
    private const string AchievementsDialog = "achievements_earned_dialog";

    /// <summary>
    /// Here "session_stats" is the counter and the feature's name the kingdom, the other way round
    /// from the methods below.
    /// </summary>
    public static void SessionStart(int movesToNext, int totalMoves, int milestone) =>
        Log("session_stats", movesToNext, Counter, genus: $"{totalMoves}", milestone: milestone);

    /// <summary>
    /// All features go into one phylum: Chat and Clubs become "Chat, Clubs".
    /// </summary>
    public static void MilestoneUnlocked(
        IEnumerable<MilestoneFeatureNames> features,
        int movesToNext,
        int totalMoves,
        int milestone
    ) =>
        Log(
            Counter,
            movesToNext,
            "milestone_reached",
            string.Join(", ", features),
            genus: $"{totalMoves}",
            milestone: milestone
        );

    /// <summary>
    /// The class is "override" when the feature came regardless of moves, and null when moves
    /// brought it.
    /// </summary>
    public static void FeatureUnlocked(
        MilestoneFeatureNames feature,
        bool fromOverride,
        int movesToNext,
        int totalMoves,
        int milestone
    ) =>
        Log(
            Counter,
            movesToNext,
            "feature_unlock",
            $"{feature}",
            fromOverride ? "override" : null,
            $"{totalMoves}",
            milestone
        );

    public static void AchievementsUnlockedView(int milestone) =>
        Log(Counter, null, "view", AchievementsDialog, milestone: milestone);

    public static void AchievementsUnlockedClick(int milestone) =>
        Log(Counter, null, "click", AchievementsDialog, milestone: milestone);

    public static void ChatUnlockedView(int milestone) =>
        Log(Counter, null, "view", "chat_unlocked_tooltip", milestone: milestone);

    private static void Log(
        string counter,
        long? value,
        string kingdom,
        string? phylum = null,
        string? clazz = null,
        string? genus = null,
        int milestone = 0
    ) => Counters.Count(counter, kingdom, phylum, clazz, genus: genus, value: value, attribute: $"{milestone}");
}
