namespace Lexaloo.Goals;

internal static class StreakTexts
{
    public static string Days(int count) =>
        LocMain.NamedText(
            "goal_streak_days",
            new() { ["count"] = count, ["object.Day"] = LocMain.Noun("object.Day", count) }
        );
}
