/*
 * Opens the achievement dialogs with made-up progress, one sample per method. Most go through
 * Show, which brings the game to a logged-in state, writes the invented numbers with Achieve and
 * spawns the dialog. Samples that need data pass a function, which Show calls only after the
 * models are filled. Map and MapAbove build on the screen that Show has left open, while
 * Introduction does without Show and its login.
 */
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;
using Lexaloo.People;
using Lexaloo.Store;

namespace Lexaloo.Goals;

internal static class AchievementSamples
{
    [Sample]
    public static Task List(ModelRoot root) => Show<AchievementsScreenViewModel>(root);

    [Sample]
    public static async Task Map(ModelRoot root)
    {
        await Show<AchievementsScreenViewModel>(root);
        // The screen that Show has just opened must be the first dialog in the stack, or there is
        // nothing to take the view model from.
        root.DialogManager.DialogStack.FirstDialog()!.Object.Get<AchievementsScreenViewModel>()!.ShowMap();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    /// <summary>
    /// Before and After are the same book but for the 80 pages, so the level doesn't change and the
    /// bar runs to the book's own value.
    /// </summary>
    [Sample]
    public static Task Reached(ModelRoot root) =>
        Show<AchievementsClaimDialogViewModel>(root, () =>
            [
                new ReachedAchievement(
                    new(root.AchievementsManager.GetAchievementModel(4)!, 2),
                    root.AchievementsManager.Book with
                    {
                        Pages = 80,
                    },
                    root.AchievementsManager.Book,
                    Skip: null
                ),
            ]
        );

    [Sample]
    public static Task LevelUp(ModelRoot root) => Show<AchievementsMapLevelUpViewModel>(root, static () => [5]);

    [Sample]
    public static Task Book(ModelRoot root) =>
        Show<AchievementsMapBookViewModel>(root, () => [root.AchievementsMapManager.GetGenreSectionFromLevel(3)]);

    /// <summary>
    /// Tier 3 gives three cards, for tiers 3, 2 and 1.
    /// </summary>
    [Sample]
    public static Task Tiers(ModelRoot root) =>
        Show<AchievementsCardCarouselViewModel>(root, () =>
            [new AchievementCardData(root.AchievementsManager.GetAchievementModel(1)!, 3)]
        );

    [Sample]
    public static Task Prizes(ModelRoot root) =>
        Show<AchievementsRewardUnlockViewModel>(root, () =>
            [
                new List<CoinProductModel>
                {
                    root.EconomyManager.GetCoinProductModel("profile_frame_unicorn")!,
                    root.EconomyManager.GetCoinProductModel("profile_frame_forest")!,
                },
            ]
        );

    /// <summary>A tile style that waits on one of the levels.</summary>
    [Sample]
    public static Task StyleToEarn(ModelRoot root) =>
        Show<TileStyleDialogViewModel>(root, () =>
            [root.CustomTilesManager.Model.StaticData.Values.First(style => root.GetWayTo(style.TilesetId) is not null)]
        );

    /// <summary>As its neighbour, with a frame.</summary>
    [Sample]
    public static Task FrameToEarn(ModelRoot root) =>
        Show<ProfileFramesViewModel>(root, () => [root.ProfileFramesManager.LockedProfileFrames[^1]]);

    /// <summary>Far from where the player is.</summary>
    [Sample]
    public static async Task MapAbove(ModelRoot root)
    {
        await Map(root);
        // Finds the map's scroll list by its object's name; First throws if no list is called Map.
        root.DialogManager.DialogStack.FirstDialog()!
            .Object.Below<LiteScrollRect>()
            .First(static list => list.Object.Name == "Map")
            .MoveTo(0);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Introduction(ModelRoot root)
    {
        await root.AchievementsUIManager.WhenInitialized;
        root.AchievementsUIManager.ShowIntroduction("sample");
    }

    [Sample]
    public static Task Unlocked(ModelRoot root) => Show<AchievementsFeatureUnlockedViewModel>(root);

    /// <summary>
    /// The order matters: sign in first, then wait for flags and packages and fetch the progress,
    /// since Achieve alters what these have loaded and needs a current user. The data function runs
    /// last, so it may read every model filled here.
    /// </summary>
    private static async Task Show<T>(ModelRoot root, Func<object?[]>? data = null)
        where T : DialogViewModelBase
    {
        await Task.WhenAll(root.AchievementsUIManager.WhenInitialized, root.NavigationManager.WhenInitialized);
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.FtueFlagManager.FlagDataReady.WhenValueIsTrueAsync();
        root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Achievements);
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        await root.AchievementsManager.FetchAchievementProgress();
        // Until all has come that a login asks for.
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        // Before the dialog is made, so that it and the data function start from the invented
        // numbers.
        Achieve(root);
        root.DialogManager.SpawnDialogWithData<T>(null, data?.Invoke() ?? []);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1.5));
        // The screen has asked the back end, which knows nothing of this.
        Achieve(root);
        // Views that have drawn the fetched numbers learn here that they should read again.
        GameEventBus.Instance.Dispatch(AchievementsProgressUpdatedEvent.Instance);
    }

    /// <summary>A player at level 4, some way into everything. The last prize waits.</summary>
    private static void Achieve(ModelRoot root)
    {
        var model = root.AchievementsManager.Model;
        foreach (var (one, place) in model.Progress.Select(static (one, place) => (one, place)))
        {
            // Places 0 to 3 aim at tiers 1 to 4, then it begins again. Take stops at the end of a
            // shorter list, so Last is then its highest tier.
            var tier = place % 4;
            // The share falls by 5 per cent with each place, in whole numbers. With targets of 10
            // and 50, place 1 gets 50 * 85 / 100 = 42, so tier 1 is reached and tier 2 isn't.
            one.CumulativeScore = one.Tiers.Take(tier + 1).Last().CumulativeTargetScore * (90 - place * 5) / 100;
            // Tiers within the score get a completion time, as seconds in text, which
            // GetCompletionDate parses. Each place lies a day, 86,400 seconds, after the one
            // before.
            foreach (var reached in one.Tiers.Where(reached => reached.CumulativeTargetScore <= one.CumulativeScore))
                reached.CompletedAt = $"{1_797_800_000 + place * 86_400}";
        }
        // Gives one achievement the legacy status, so that its tag can be seen too.
        model.Definitions[3].Status = AchievementStatus.Legacy;
        model.LastVisit = DateTime.MaxValue;
        var self = root.UserManager.CurrentUser!;
        self.Level = 4;
        (self.UserData.XpForCurrentLevel, self.UserData.XpToNextLevel) = (85, 130);
        // Emptied first, so that only the two rewards made here remain, also on the second call.
        root.EconomyManager.Model.ClaimableItemMap.Clear();
        foreach (var level in new[] { 4, 5 })
            root.EconomyManager.Model.ClaimableItemMap[level] = new(
                level,
                new() { ClaimType = new(ClaimType.AchievementLevelUpReward), GrantingLevel = level }
            );
    }
}
