namespace Lexaloo.Backend;

/// <summary>
/// What a player has done in time counts, also when it arrives later: he may have played on without a connection. When it
/// began, the back end has noted itself. A time that a client tells is believed only within that.
/// </summary>
internal static class InTime
{
    /// <summary>In seconds. What was sent before an end and arrives so soon after it was in time.</summary>
    public const int Grace = 15;

    private static readonly TimeSpan Patience = TimeSpan.FromDays(7);

    /// <summary>Until then something may arrive that belongs to a time with this end.</summary>
    public static DateTimeOffset LastArrival(DateTimeOffset end) => end + Patience;

    /// <summary>Whether something counts for a time that may be over.</summary>
    /// <param name="began">When it was begun or handed out, in seconds of Unix time; none if it never was.</param>
    public static bool Counts(Call call, long? began, DateTimeOffset end) =>
        call.Now < end || began < end.ToUnixTimeSeconds() && call.Now < LastArrival(end);

    /// <summary>The moment for which something counts that belongs to a time with this end: its last one, if that is over.</summary>
    public static DateTimeOffset MomentOf(Call call, DateTimeOffset end) =>
        call.Now < end ? call.Now : end.AddSeconds(-1);

    /// <summary>The same for what could be done on several days, of which only the client knows the right one.</summary>
    /// <param name="told">In seconds of Unix time; none by older clients.</param>
    /// <param name="began">As above. Nothing counts for an earlier moment.</param>
    public static DateTimeOffset MomentOf(Call call, long? told, long began, DateTimeOffset end)
    {
        var last = MomentOf(call, end);
        return told < last.ToUnixTimeSeconds() ? DateTimeOffset.FromUnixTimeSeconds(Math.Max(told.Value, began)) : last;
    }
}
