namespace Lexaloo.Backend;

/// <summary>Which goals each day and week has, as the game's rows say.</summary>
internal sealed class GoalCalendar(BackendContent content)
{
    private const string KeysOfDay = "GoalKeysOfDay";
    private const string KeysOfGoldDay = "GoldGoalKeysOfDay";
    private const string KeysOfWeek = "GoalKeysOfWeek";
    private const string KeysOfSoloWeek = "SoloGoalKeysOfWeek";

    /// <summary>A Monday.</summary>
    public static readonly DateTimeOffset First = GameDay.WeekOf(
        new DateTimeOffset(2026, 1, 5, 12, 0, 0, TimeSpan.Zero)
    );

    private readonly IReadOnlyList<Goal>[] _days = ReadRows(content, "GoalsOfDay", KeysOfDay);
    private readonly IReadOnlyList<Goal>[] _goldDays = ReadRows(content, "GoldGoalsOfDay", KeysOfGoldDay);
    private readonly IReadOnlyList<Goal>[] _weeks = ReadRows(content, "GoalsOfWeek", KeysOfWeek);
    private readonly IReadOnlyList<Goal>[] _soloWeeks = ReadRows(content, "SoloGoalsOfWeek", KeysOfSoloWeek);

    /// <summary>How many whole spans have passed since the first; the calendar begins anew after its end.</summary>
    public static int CountSince(DateTimeOffset time, TimeSpan span) =>
        (int)Math.Floor((time - First).TotalDays / span.TotalDays);

    public IReadOnlyList<Goal> OfDay(DateTimeOffset day) => Pick(_days, CountSince(day, TimeSpan.FromDays(1)));

    /// <summary>For whoever has the gold pass.</summary>
    public IReadOnlyList<Goal> OfGoldDay(DateTimeOffset day) => Pick(_goldDays, CountSince(day, TimeSpan.FromDays(1)));

    public IReadOnlyList<Goal> OfWeek(DateTimeOffset week) => Pick(_weeks, CountSince(week, TimeSpan.FromDays(7)));

    public IReadOnlyList<Goal> OfSoloWeek(DateTimeOffset week) =>
        Pick(_soloWeeks, CountSince(week, TimeSpan.FromDays(7)));

    private static IReadOnlyList<Goal> Pick(IReadOnlyList<Goal>[] rows, int number) =>
        rows.Length == 0 ? [] : rows[((number % rows.Length) + rows.Length) % rows.Length];

    private static IReadOnlyList<Goal>[] ReadRows(BackendContent content, string name, string keys) =>
        [
            .. Enumerable
                .Range(1, 366)
                .Select(number => content.Settings.GetValueOrDefault($"{name}{number}"))
                .TakeWhile(text => text != null)
                .Select(text => Goal.ReadAll(text!, content.Settings[keys])),
        ];
}
