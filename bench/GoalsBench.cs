using Lexaloo.Goals;
using Lexaloo.Ui;

namespace Lexaloo.Bench;

/// <summary>How soon goals, prizes and the map of achievements open and scroll, and whether the season's card rests.</summary>
internal static class GoalsBench
{
    public static void Run()
    {
        using (var season = new DrawnApp("GoalSamples/Season"))
        {
            var dialogs = season.Root.DialogManager;
            dialogs.ForceCloseAllDialogs();
            season.Until(() => !season.Has("Season"));
            season.PrintTime(
                "goals: the list opens",
                () => dialogs.SpawnDialogWithData<RewardsPassScreenViewModel>(),
                () => season.Has("Goal_01")
            );
            season.PrintTime(
                "goals: the season's prizes open",
                () => dialogs.DialogStack.GetDialog<RewardsPassScreenViewModel>()!.ShowPrizes(),
                () => season.Has("PassLevel_01")
            );
            Scroll(season, "goals: the season's prizes", "Way");
        }
        using (var achievements = new DrawnApp("AchievementSamples/List"))
        {
            var screen = achievements.Root.DialogManager.DialogStack.GetDialog<AchievementsScreenViewModel>()!;
            achievements.PrintTime("goals: the map opens", screen.ShowMap, () =>
                achievements.Has("AchievementLevel_01")
            );
            Scroll(achievements, "goals: the map", "Map");
        }
        using var card = new DrawnApp("GoalSamples/SeasonBanner");
        card.PrintRest("goals: the season's card above the games");
    }

    private static void Scroll(DrawnApp app, string what, string list)
    {
        var way = app.Stage.Find(list)!.Get<LiteScrollRect>()!;
        app.PrintFrames(what, seconds: 10, _ => way.MoveTo((way.Offset + 20) % (way.ContentSize - way.ViewportSize)));
    }
}
