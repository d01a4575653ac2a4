namespace Lexaloo.Goals;

internal static class StreakTexts
{
    public static string Days(int count) =>
        Named("goal_streak_days", new() { ["count"] = count, ["object.Day"] = DayOf(count) });

    public static string Named(string key, Dictionary<string, object?> values) =>
        LocUtils.Packages?.Translator.TNamed(LocMain.Key(key), values) ?? "";

    private static object? DayOf(int count) => LocUtils.Packages?.Translator.TK(LocMain.Key("object.Day"), count);
}
