namespace Lexaloo.Backend;

/// <summary>
/// What a player has done in time counts, also when it arrives later: he may have played on without a connection. When it
/// began, the back end has noted itself. No date that a client tells is believed.
/// </summary>
internal static class InTime
{
    private static readonly TimeSpan Patience = TimeSpan.FromDays(7);

    /// <summary>Until then something may arrive that belongs to a time with this end.</summary>
    public static DateTimeOffset LastArrival(DateTimeOffset end) => end + Patience;

    /// <summary>Whether something counts for a time that may be over.</summary>
    /// <param name="began">When it was begun or handed out, in seconds of Unix time; none if it never was.</param>
    public static bool Counts(Call call, long? began, DateTimeOffset end) =>
        call.Now < end || began < end.ToUnixTimeSeconds() && call.Now < LastArrival(end);
}
