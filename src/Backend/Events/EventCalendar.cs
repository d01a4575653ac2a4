using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// Which events run when, as rows say. Weeks are counted from 5 January 1970, which has the number 0. An event's id comes
/// from its kind and beginning, so a clock that was set back finds the same one.
/// </summary>
internal static class EventCalendar
{
    private static readonly DateTimeOffset FirstWeek = GameDay.WeekOf(new(1970, 1, 5, 12, 0, 0, TimeSpan.Zero));

    /// <returns>Those that run at any moment between the two times.</returns>
    public static IEnumerable<RunningEvent> Find(
        Call call,
        ChallengeType kind,
        DateTimeOffset since,
        DateTimeOffset until
    )
    {
        foreach (var row in call.Options.Content.Rows<TimedEvent>().Where(row => row.Kind == kind))
            for (var week = GameDay.WeekOf(since); week <= until; week = week.AddDays(7))
            {
                var start = week.AddDays(row.Day);
                var end = start.AddDays(row.Days);
                if ((NumberOf(week) % 2 != 0) == row.InOddWeeks && start <= until && end > since)
                    yield return new(ChallengeKind.IdOf(kind, start), start, end);
            }
    }

    public static RunningEvent? FindNow(Call call, ChallengeType kind) =>
        Find(call, kind, call.Now, call.Now).FirstOrDefault();

    /// <summary>For a word that may have been on its way when the event ended.</summary>
    public static RunningEvent? FindForWord(Call call, ChallengeType kind) =>
        Find(call, kind, call.Now.AddSeconds(-InTime.Grace), call.Now).FirstOrDefault();

    /// <returns>None when the rows don't have it any more.</returns>
    public static RunningEvent? FindById(Call call, long id)
    {
        var (kind, start) = ChallengeKind.Read(id);
        return Find(call, kind, start, start).FirstOrDefault();
    }

    /// <param name="week">Its beginning.</param>
    public static int NumberOf(DateTimeOffset week) => (int)Math.Round((week - FirstWeek).TotalDays / 7);
}
