using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Which sequences run when: always one of four weeks, and each weekend a short one.</summary>
internal static class SoloCalendar
{
    /// <summary>How many days the first of its kind begins after the first Monday, how long it runs, and when the next comes.</summary>
    private static readonly (int Offset, int Days, int Every) Long = (0, 28, 28);
    private static readonly (int Offset, int Days, int Every) Weekend = (4, 3, 7);

    private static readonly DateTimeOffset FirstMonday = GameDay.WeekOf(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));

    /// <returns>Those that run at any moment between the two times, the long ones first.</returns>
    public static IEnumerable<SoloSequence> Find(Call call, DateTimeOffset since, DateTimeOffset until)
    {
        var themes = call.Options.Content.Rows<SoloTheme>().ToLookup(static theme => theme.IsFlash);
        return Find([.. themes[false]], Long, since, until).Concat(Find([.. themes[true]], Weekend, since, until));
    }

    public static SoloSequence? FindById(Call call, int? id)
    {
        var start = ChallengeKind.Read(id ?? 0).Start;
        return Find(call, start, start).FirstOrDefault(sequence => sequence.Id == id);
    }

    private static IEnumerable<SoloSequence> Find(
        SoloTheme[] themes,
        (int Offset, int Days, int Every) rhythm,
        DateTimeOffset since,
        DateTimeOffset until
    )
    {
        var first = FirstMonday.AddDays(rhythm.Offset);
        var number = (int)Math.Floor((since - first).TotalDays / rhythm.Every);
        for (; themes.Length > 0; number++)
        {
            var start = first.AddDays(number * rhythm.Every);
            if (start > until)
                yield break;
            if (start.AddDays(rhythm.Days) <= since)
                continue;
            var theme = themes[(number % themes.Length + themes.Length) % themes.Length];
            var ladders = Enumerable.Range(0, theme.Opponents.Length / SoloTheme.LadderLength);
            yield return new(
                theme,
                start,
                start.AddDays(rhythm.Days),
                ChallengeKind.IdOf(ChallengeType.SoloSeriesSequence, start),
                [.. ladders.Select(ladder => ChallengeKind.IdOf(ChallengeType.SoloSeries, start, ladder))]
            );
        }
    }
}
