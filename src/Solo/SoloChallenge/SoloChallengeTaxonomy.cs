namespace Lexaloo.Solo;

/// <summary>What is counted of the solo challenge.</summary>
public static class SoloChallengeTaxonomy
{
    private const string Flows = "flows";
    private const string Feature = "fast_solo_series";

    /// <param name="eventAndLevel">As <see cref="SoloChallengeManager.GetEventAndLevelString"/> names it.</param>
    public static void TrackChallengeStarted(string eventAndLevel) => TrackLadder("challenge_started", eventAndLevel);

    /// <inheritdoc cref="TrackChallengeStarted"/>
    public static void TrackChallengeExpired(string eventAndLevel) => TrackLadder("challenge_expired", eventAndLevel);

    private static void TrackLadder(string what, string eventAndLevel) =>
        Counters.Count(Flows, "ladder", "viewed", Feature, what, eventAndLevel);
}
