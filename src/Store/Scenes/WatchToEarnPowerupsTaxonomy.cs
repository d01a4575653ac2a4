namespace Lexaloo.Store;

/// <summary>What is counted of clues for a scene.</summary>
public static class WatchToEarnPowerupsTaxonomy
{
    private static long Clues => ModelRoot.Instance?.PowerupManager.GetRemainingUses(PowerupType.WordClue) ?? 0;

    public static void TrackWatchToEarnPowerupsTooltipShown() =>
        Counters.Count("w2e_powerup", "view", "w2e_prompt", "classic", "word_finder", value: Clues);

    /// <param name="response">"watch" or "dismiss".</param>
    public static void TrackWatchToEarnPowerupsTooltipPlayerResponse(string response, int timesDismissedInARow) =>
        Counters.Count(
            "w2e_powerup",
            response,
            "w2e_prompt",
            "classic",
            "word_finder",
            $"{timesDismissedInARow}",
            Clues
        );

    public static void TrackWatchToEarnPowerupsVisionGranted() =>
        Counters.Count("w2e_powerup", "activated", clazz: "classic", family: "word_finder", value: Clues);
}
