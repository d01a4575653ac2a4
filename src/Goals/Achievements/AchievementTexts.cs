/*
 * Builds the text key of a title from the achievement's id and that of a description from id and
 * target, and puts the formatted target into the description.
 */
namespace Lexaloo.Goals;

internal static class AchievementTexts
{
    public static string GetTitle(AchievementModel achievement) => LocMain.Text($"achievement_{achievement.Id}");

    /// <summary>What is to be done for a tier.</summary>
    public static string GetDescription(AchievementModel achievement, int tier) =>
        LocMain.Text(
            Achievement.GetDescriptionKey(achievement.Id, achievement.GetTarget(tier)),
            StringFormatUtility.FormatLong(achievement.GetTarget(tier))
        );
}
