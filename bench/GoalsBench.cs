/*
 * Times the screens of goals, prizes and achievements from a tap until their cells are initialized
 * and active, and then the frames while their lists scroll. Each group runs in a DrawnApp of its
 * own, which is disposed before the next except for the last. The season's app goes on to the
 * board, where TimeChanges measures how two views handle a change of goals. TimeClaim prepares a
 * prize in the local back end and times the claim up to its dialog.
 */
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>
/// How soon goals, prizes and the map of achievements open and scroll, how soon a prize is there, and what card and board
/// ask after each change.
/// </summary>
internal static class GoalsBench
{
    /// <summary>
    /// Counts the daily and the weekly goals together.
    /// </summary>
    private const int Goals = 60;

    public static void Run()
    {
        using (var season = new DrawnApp("GoalSamples/Season"))
        {
            var dialogs = season.Root.DialogManager;
            season.Until(Shows<PersonalGoalsListCellViewModel>);
            season.Root.RewardsPassUIManager.OpenScreen!.ShowPrizes();
            season.Until(Shows<RewardsPassLevelCellContainerViewModel>);
            // The textures have to be collected while the season is on screen, since it cannot be
            // found once closed. Pictures without a texture drop out, and a shared texture counts
            // once.
            var pictures = season
                .Stage.Find("Season")!
                .Below<Picture>()
                .Select(static picture => picture.MainTexture)
                .OfType<Texture>()
                .Distinct()
                .ToList();
            dialogs.ForceCloseAllDialogs();
            season.Until(() => !season.Has("Season"));
            Console.WriteLine(
                $"goals: {pictures.Count(static picture => picture.IsAlive())} of {pictures.Count} pictures left when the list has closed"
            );
            // The list has been open before in this app, so this is not its first opening.
            season.PrintTime(
                "goals: the list opens",
                () => dialogs.SpawnDialogWithData<RewardsPassScreenViewModel>(),
                Shows<PersonalGoalsListCellViewModel>
            );
            Scroll(season, "goals: the list", "List");
            season.PrintTime(
                "goals: the season's prizes open",
                () => season.Root.RewardsPassUIManager.OpenScreen!.ShowPrizes(),
                Shows<RewardsPassLevelCellContainerViewModel>
            );
            Scroll(season, "goals: the season's prizes", "Way");
            dialogs.ForceCloseAllDialogs();
            var board = SampleIndex.Show("BoardSamples/Game", season.Root)!;
            season.Until(() => board.IsCompleted);
            TimeChanges(season);
        }
        TimeClaim();
        using (var achievements = new DrawnApp("AchievementSamples/List"))
        {
            achievements.Until(Shows<AchievementCardViewModel>);
            var screen = achievements.Root.DialogManager.DialogStack.GetDialog<AchievementsScreenViewModel>()!;
            achievements.PrintTime("goals: the map opens", screen.ShowMap, Shows<AchievementsMapGenreSectionViewModel>);
            Scroll(achievements, "goals: the map", "Map");
        }
        using var card = new DrawnApp("GoalSamples/SeasonBanner");
        card.PrintRest("goals: the season's card above the games");
    }

    /// <summary>Lists may open anywhere, so no cell has to be there.</summary>
    private static bool Shows<T>()
        where T : ViewModelBase =>
        Stage
            .Current.Find("DialogRoot")!
            .Below<T>()
            .Any(static cell => cell is { IsInitialized: true, Object.IsActive: true });

    /// <summary>
    /// Scrolls for ten seconds untimed and then for ten seconds timed. Both share the step, so the
    /// second run goes on where the first stopped and in the same direction.
    /// </summary>
    private static void Scroll(DrawnApp app, string what, string list)
    {
        var way = app.Stage.Find(list)!.Get<LiteScrollRect>()!;
        var step = 20;
        // What a published game needs is compiled already.
        app.Run(seconds: 10, _ => Move());
        app.PrintFrames(what, seconds: 10, _ => Move());

        // To and fro, as a finger does.
        void Move()
        {
            // Turns round before the list would leave its range. With 1000 of content in a
            // viewport of 400 the offset ends at 600: from 590 a step of 20 would reach 610, so it
            // goes back to 570.
            if (way.Offset + step < 0 || way.Offset + step > way.ContentSize - way.ViewportSize)
                step = -step;
            way.MoveTo(way.Offset + step);
        }
    }

    /// <summary>A prize that the back end has to give.</summary>
    private static void TimeClaim()
    {
        using var app = new DrawnApp("GoalSamples/SeasonBanner");
        var (root, player) = (app.Root, app.Root.UserManager.CurrentUserId);
        // Gives the items directly in the back end. The client knows nothing of them yet, so the
        // challenges and the inventory are fetched one after the other before the tap.
        root.Plenk.Get<LocalBackend>()
            .Do(call => call.Feature<Wallet>().Give(call, player, "goal_keys_80", "gift"))
            .Finish();
        Task fetch = root.ChallengesManager.FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true);
        app.Until(() => fetch.IsCompleted);
        fetch = root.EconomyManager.FetchCurrentUserInventory();
        app.Until(() => fetch.IsCompleted);
        // The claim is started and not awaited; the time ends with the first dialog. Claimables
        // must hold a prize by now, or the index fails.
        app.PrintTime(
            "goals: from the tap on a prize to its dialog",
            () => _ = root.RewardsPassUIManager.Claim([root.RewardsPassManager.Claimables[0]], "manual"),
            () => root.DialogManager.HasDialogs
        );
    }

    private static void TimeChanges(DrawnApp app)
    {
        var root = app.Root;
        var week = root.PersonalGoalsListManager.PersonalChallenges.First(static one => one.IsChained);
        var day = root.PersonalGoalsListUIManager.ActiveDailyGoalChallenge!;
        // Repeats the day's own entries until both lists together hold 60. With 3 daily and 7
        // weekly goals it adds 50, and as the list grows ahead of the index, entry 3 is already
        // the repeated entry 0. The day needs at least one goal to begin with.
        for (var goal = 0; day.Progress!.Count + week.Progress!.Count < Goals; goal++)
            day.Progress.Add(day.Progress[goal]);
        var card = Content.Load<SceneObject>("goals/SeasonCard").WaitInPlace()!.Clone(Stage.Current.Find("DialogRoot"));
        card.Get<RewardsPassHudMainAlertsViewModel>()!.Initialize();
        // The inner view appears only some frames after Initialize, and the measurement should
        // include it.
        app.Until(() => card.Below<RewardsPassHudViewModel>().Any());
        // Passed straight to the handlers below, so the event bus adds nothing to the times.
        var told = new ChallengesUpdatedEvent([day.Id]);
        Measure.Case($"goals: what the season's card asks, {Goals} goals", () =>
            card.Get<RewardsPassHudMainAlertsViewModel>()!.OnEvent(told)
        );
        var button = Content.Load<SceneObject>("goals/BoardButton").WaitInPlace()!.Clone(card.Parent);
        Measure.Case($"goals: what the board asks, {Goals} goals", () =>
            button.Get<PersonalGoalListHeaderViewModel>()!.OnEvent(told)
        );
    }
}
