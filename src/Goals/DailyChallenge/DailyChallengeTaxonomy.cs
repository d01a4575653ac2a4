namespace Lexaloo.Goals;

/// <summary>What is counted of the daily challenge.</summary>
public static class DailyChallengeTaxonomy
{
    private const string Feature = "daily_challenge";

    public static void TrackFeatureClick(DailyChallengeManager challenge, DailyChallengeSurfacingContext context) =>
        Counters.Count(
            "flows",
            Feature,
            "clicked",
            $"{context}".ToLowerInvariant(),
            $"{challenge.TargetPoints}",
            challenge.NextGame?.BoardId,
            attribute: $"{challenge.Points}",
            value: challenge.BoardIndex
        );

    public static void TrackMovePlayed(DailyChallengeManager challenge, string boardId) =>
        Counters.Count(
            "flows",
            Feature,
            "clicked",
            "play_move",
            boardId,
            $"{challenge.TargetPoints}",
            attribute: $"{challenge.Points}"
        );

    public static void TrackOutOfContentDialog(string what, string where) =>
        Counters.Count("flows", Feature, what, where);
}
