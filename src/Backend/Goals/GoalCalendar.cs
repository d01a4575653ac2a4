using System.Collections.Concurrent;

namespace Lexaloo.Backend;

/// <summary>Which goals each day, week and season has, as the game's rows say.</summary>
internal sealed class GoalCalendar(BackendContent content)
{
    /// <summary>A Monday.</summary>
    public static readonly DateTimeOffset First = GameDay.WeekOf(
        new DateTimeOffset(2026, 1, 5, 12, 0, 0, TimeSpan.Zero)
    );

    private readonly ConcurrentDictionary<string, IReadOnlyList<Goal>[]> _rows = [];

    /// <summary>How many whole spans have passed since the first; the calendar begins anew after its end.</summary>
    public static int CountSince(DateTimeOffset time, TimeSpan span) =>
        (int)Math.Floor((time - First).TotalDays / span.TotalDays);

    /// <param name="rows">As "GoalsOfDay". The keys for them stand in "GoalKeysOfDay".</param>
    /// <param name="rhythm">After so long others come.</param>
    public IReadOnlyList<Goal> Find(string rows, DateTimeOffset start, TimeSpan rhythm)
    {
        var all = _rows.GetOrAdd(rows, Read);
        var number = CountSince(start, rhythm);
        return all.Length == 0 ? [] : all[((number % all.Length) + all.Length) % all.Length];
    }

    private IReadOnlyList<Goal>[] Read(string rows)
    {
        var keys = rows.Replace("Goals", "GoalKeys", StringComparison.Ordinal);
        return
        [
            .. Enumerable
                .Range(1, 366)
                .Select(number => content.Settings.GetValueOrDefault($"{rows}{number}"))
                .TakeWhile(text => text != null)
                .Select(text => Goal.ReadAll(text!, content.Settings[keys])),
        ];
    }
}
