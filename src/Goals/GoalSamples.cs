/*
 * Brings up the goal and season screens one by one, each method marked as a sample showing one
 * state. Nearly all begin with Give, directly or through another sample, then change the model
 * where the state needs it, and last open a dialog, show a panel or dispatch an event. That order
 * matters, since Give clears the challenges and claims and would wipe out earlier changes. Some
 * samples build on others, as FirstSeasonPrize does on Prizes and Prizes on Season. The delays
 * give a dialog time to come up before it is used, or a movement time to run.
 */
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Store;

namespace Lexaloo.Goals;

internal static partial class GoalSamples
{
    /// <summary>One goal to claim, one that is claimed, an open one, and a week that goes on.</summary>
    [Sample]
    public static async Task Season(ModelRoot root)
    {
        await Give(root);
        root.DialogManager.SpawnDialogWithData<RewardsPassScreenViewModel>();
    }

    /// <summary>
    /// The half second lets the screen opened by Season reach the dialog stack; without it
    /// FirstDialog could still be null and the call would throw. The last second leaves time for
    /// the prizes to come into view.
    /// </summary>
    [Sample]
    public static async Task Prizes(ModelRoot root)
    {
        await Season(root);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
        root.DialogManager.DialogStack.FirstDialog()!.Object.Get<RewardsPassScreenViewModel>()!.ShowPrizes();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    /// <summary>
    /// The banner is loaded and shown outside the dialogs, so Initialize is called by hand here.
    /// The same holds for the season's cards further down.
    /// </summary>
    [Sample]
    public static async Task AfterTurnBanner(ModelRoot root)
    {
        await Give(root);
        var banner = PanelScreen.Show(Content.Load<SceneObject>("goals/SeasonAfterTurnBanner").WaitInPlace()!);
        banner.Get<RewardsPassAfterTurnBannerViewModel>()!.Initialize();
    }

    [Sample]
    public static async Task Pass(ModelRoot root)
    {
        await Give(root);
        root.DialogManager.SpawnDialogWithData<RewardsPassPurchaseDialogViewModel>("sample");
    }

    [Sample]
    public static async Task PassBought(ModelRoot root)
    {
        await Give(root);
        root.DialogManager.SpawnDialogWithData<RewardsPassPremiumConfirmViewModel>();
    }

    /// <summary>
    /// Index 9 is the tenth entry of the levels that Give took over from the running season, so a
    /// season with fewer levels would make this throw.
    /// </summary>
    [Sample]
    public static async Task Prize(ModelRoot root)
    {
        await Give(root);
        var level = root.RewardsPassManager.CurrentRewardsPassDooberChallenge!.RewardsPassChallengeRewards[9];
        root.DialogManager.SpawnDialogWithData<AchievementsDialogSeasonPassViewModel>(
            root.RewardsPassManager.GetReward(level, isVip: false)
        );
    }

    /// <summary>
    /// The prize counts as taken through an inventory item under its first product identifier, put
    /// there before the dialog opens. CreatedAt is a text of Unix seconds, here three days back.
    /// </summary>
    [Sample]
    public static async Task PrizeTaken(ModelRoot root)
    {
        await Give(root);
        var prize = root.RewardsPassManager.Rewards.First();
        root.EconomyManager.Model.InventoryItemMap[prize.FirstProductIdentifier!] = new(prize.FirstProductIdentifier!)
        {
            CreatedAt = $"{TimeUtils.ServerUnix() - 3 * TimeUtils.DayInSeconds}",
        };
        root.DialogManager.SpawnDialogWithData<AchievementsDialogSeasonPassViewModel>(prize);
    }

    [Sample]
    public static Task FirstSeason(ModelRoot root) => BeginSeason(root, isFirst: true);

    [Sample]
    public static Task NewSeason(ModelRoot root) => BeginSeason(root, isFirst: false);

    [Sample]
    public static async Task SeasonEnd(ModelRoot root)
    {
        await Give(root);
        EndSeason(root, root.RewardsPassManager.CurrentRewardsPassDooberChallenge);
    }

    [Sample]
    public static async Task SeasonEndedLongAgo(ModelRoot root)
    {
        await Give(root);
        EndSeason(root, season: null);
    }

    [Sample]
    public static async Task SeasonEndsSoon(ModelRoot root)
    {
        await Give(root);
        root.DialogManager.SpawnDialogWithData<RewardsPassBundlesDialogViewModel>();
    }

    [Sample]
    public static async Task LastLevel(ModelRoot root)
    {
        await Give(root);
        root.DialogManager.SpawnDialogWithData<RewardsPassLevelUnlockDialogViewModel>();
    }

    [Sample]
    public static async Task CaughtUp(ModelRoot root)
    {
        await Give(root);
        root.DialogManager.SpawnDialogWithData<RewardsPassLevelCaughtUpDialogViewModel>();
    }

    [Sample]
    public static async Task SeasonInfo(ModelRoot root)
    {
        await Give(root);
        root.RewardsPassUIManager.ShowInfoDialog(offersGold: true);
    }

    /// <summary>
    /// The package id is made of the season's start and the level after the current one: Give sets
    /// level 6, so it ends in _7. The package must be in the map before the dialog opens.
    /// </summary>
    [Sample]
    public static async Task LevelForSale(ModelRoot root)
    {
        await Give(root);
        var season = root.RewardsPassManager.CurrentRewardsPassDooberChallenge!;
        var id = $"season_level_{season.StartedAtTimestamp}_{season.Level + 1}";
        root.EconomyManager.Model.PackageMap[id] = new() { PackageIdentifier = id, CoinCost = 10 };
        root.DialogManager.SpawnDialogWithData<RewardsPassCoinCatchUpDialogViewModel>();
    }

    [Sample]
    public static async Task GoldOnly(ModelRoot root)
    {
        await Give(root);
        root.DialogManager.SpawnDialogWithData<RewardsPassUpsellOverlayViewModel>(
            root.RewardsPassManager.CurrentRewardsPassDooberChallenge!.RewardsPassChallengeRewards[5]
        );
    }

    /// <summary>Whoever has come to the last level.</summary>
    [Sample]
    public static async Task GoldAtTheEnd(ModelRoot root)
    {
        await Give(root);
        var season = root.RewardsPassManager.CurrentRewardsPassDooberChallenge!;
        // Searches by the level's number and not by its place in the list, so it holds for seasons
        // of different lengths. If no level has that number, the dialog gets null.
        root.DialogManager.SpawnDialogWithData<RewardsPassUpsellOverlayViewModel>(
            season.RewardsPassChallengeRewards.Find(level => level.Level == season.LastUsualLevel)
        );
    }

    /// <summary>
    /// The frame is put into the inventory first, under the same id that the dialog is given.
    /// </summary>
    [Sample]
    public static async Task FrameWon(ModelRoot root)
    {
        await Give(root);
        root.EconomyManager.Model.InventoryItemMap["profile_frame_forest"] = new("profile_frame_forest");
        root.DialogManager.SpawnDialogWithData<RewardsPassRewardsDialogViewModel>("profile_frame_forest");
    }

    [Sample]
    public static async Task AllPrizes(ModelRoot root)
    {
        await Give(root);
        await root.RewardsUIManager.SpawnRewardsDialogAsync<RewardsDialogViewModel>(
            new([
                new RewardsPassClaimAllModel(
                    root.RewardsUIManager.GetDialogContentData("rewards_pass_claim_all_dialog"),
                    4,
                    7
                ),
            ])
        );
    }

    [Sample]
    public static async Task StoreCard(ModelRoot root)
    {
        await Give(root);
        PanelScreen
            .Show(Content.Load<SceneObject>("goals/SeasonStoreCard").WaitInPlace()!)
            .Get<SeasonStoreCardViewModel>()!
            .Initialize();
    }

    [Sample]
    public static async Task SeasonBanner(ModelRoot root)
    {
        await Give(root);
        PanelScreen
            .Show(Content.Load<SceneObject>("goals/SeasonCard").WaitInPlace()!)
            .Get<RewardsPassHudMainAlertsViewModel>()!
            .Initialize();
    }

    /// <summary>How a new player is led: to the season's card, to the keys of a goal, and on from his first prize.</summary>
    [Sample]
    public static async Task FirstSeasonCard(ModelRoot root)
    {
        // The event comes a second after the card, because a listener that is not yet there when
        // it is dispatched would miss it.
        await SeasonBanner(root);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        GameEventBus.Instance.Dispatch(new RewardsPassNuxFtueStarts(triggerFtueFlow: true));
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task FirstSeasonKeys(ModelRoot root)
    {
        await Season(root);
        // The list may take a while to be there.
        while (FindClaimable() is null)
            await TaskUtil.Delay(TimeSpan.FromSeconds(0.1));
        FindClaimable()!.PointToKeys();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));

        // Searches anew at each call and gives null while no screen is open or no cell is both
        // initialized and claimable, which keeps the loop above waiting. It relies on the claims
        // that Give makes for the finished goals.
        PersonalGoalsListCellViewModel? FindClaimable() =>
            root
                .RewardsPassUIManager.OpenScreen?.Object.Below<PersonalGoalsListCellViewModel>()
                .FirstOrDefault(static goal => goal is { IsInitialized: true, IsClaimable: true });
    }

    /// <summary>
    /// Works on the screen that Prizes has left open and scrolled to the prizes, so OpenScreen must
    /// not be null by then.
    /// </summary>
    [Sample]
    public static async Task FirstSeasonPrize(ModelRoot root)
    {
        await Prizes(root);
        root.RewardsPassUIManager.OpenScreen!.Track.PointToFirstPrize();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    /// <summary>
    /// Takes out challenge 3, the id that AddSeason gives the season, and leaves the goals in
    /// place. This must come before the card is initialized, so that it starts without a season.
    /// </summary>
    [Sample]
    public static async Task NoSeason(ModelRoot root)
    {
        await Give(root);
        root.ChallengesManager.ChallengeMap.Remove(3);
        PanelScreen
            .Show(Content.Load<SceneObject>("goals/SeasonCard").WaitInPlace()!)
            .Get<RewardsPassHudMainAlertsViewModel>()!
            .Initialize();
    }

    /// <summary>
    /// Does without Give, so it shows the dialog for whatever state the root is in.
    /// </summary>
    [Sample]
    public static void NextSeason(ModelRoot root) => root.Get<SeasonNewsUIManager>().ShowComingSoonDialog();

    /// <summary>
    /// Removes what the pass still has to claim, so that no prize is left, and then points to the
    /// goals on the screen that Prizes opened.
    /// </summary>
    [Sample]
    public static async Task LastPrizeTaken(ModelRoot root)
    {
        await Prizes(root);
        foreach (var prize in root.RewardsPassManager.Claimables)
            root.EconomyManager.Model.ClaimableItemMap.Remove(prize.Id);
        root.RewardsPassUIManager.OpenScreen!.PointToGoals();
    }

    [Sample]
    public static async Task Banner(ModelRoot root)
    {
        await Give(root);
        // The manager is asked for before the event goes out, so that it is there to hear it. The
        // event describes goal 0 of challenge 1 as AddGoals makes it: same type, subtype 40 and a
        // target of 1.
        _ = root.Get<PersonalGoalsInlineNotificationUIManager>();
        GameEventBus.Instance.Dispatch(
            new GoalCompletedHubletEvent(
                new()
                {
                    ChallengeId = 1,
                    Type = "greater_than_point",
                    Subtype = "40",
                    ValueToReach = 1,
                }
            )
        );
    }

    /// <summary>
    /// Shows the notification directly, without an event, for the first of the daily goals, which
    /// is finished. Give must have run, or there is no active daily challenge to take it from.
    /// </summary>
    [Sample]
    public static async Task BannerOfStreak(ModelRoot root)
    {
        await Give(root);
        var day = root.PersonalGoalsListUIManager.ActiveDailyGoalChallenge!;
        new RewardsPassInlineNotificationConfig(day, day.Progress![0]) { ShowStreaksInline = true }.Show();
    }

    /// <summary>Two goals also bring something for the collection that runs.</summary>
    [Sample]
    public static async Task Tokens(ModelRoot root)
    {
        await Give(root);
        _ = root.Get<CollectionsDLCSystem>();
        await root.EconomyManager.HasFetchedCoinProducts.WhenValueIsTrueAsync();
        // The collections must be here before First is called, which throws when none is active.
        await root.CollectionsManager.FetchCollections(force: true);
        var token = root.CollectionsManager.ActiveCollections.First().Token!;
        // Of the first three goals index 1 is left out, so 0 and 2 of the daily goals and of the
        // week get 5 coins each. The change is made before the screen opens, so it is built with
        // the coins.
        foreach (var goal in root.PersonalGoalsListManager.PersonalChallenges.SelectMany(one => one.Progress!.Take(3)))
            if (goal.Index != 1)
                goal.Rewards!.CollectionCoins = new() { [token] = 5 };
        root.DialogManager.SpawnDialogWithData<RewardsPassScreenViewModel>();
    }

    /// <summary>
    /// The details open from the purchase dialog, which therefore has to be first in the stack
    /// before the press is made.
    /// </summary>
    [Sample]
    public static async Task GoldContents(ModelRoot root)
    {
        await Pass(root);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        root.DialogManager.DialogStack.FirstDialog()!
            .Object.Get<RewardsPassPurchaseDialogViewModel>()!
            .OnRewardsDetailsPressed();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    /// <summary>
    /// The streak container sits below the screen's object and is not a dialog itself, so it is
    /// searched for there; First throws if it has not come yet.
    /// </summary>
    [Sample]
    public static async Task StreakHint(ModelRoot root)
    {
        await Season(root);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        root.DialogManager.DialogStack.FirstDialog()!
            .Object.Below<DailyGoalsStreaksContainerViewModel>()
            .First()
            .ShowToolTip();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task StreakInfo(ModelRoot root)
    {
        await Give(root);
        root.DialogManager.SpawnDialogWithData<DailyGoalsStreaksInfoDialogViewModel>();
    }

    /// <summary>
    /// Seven days equal the milestone length set in AddGoals, so the streak stands exactly at its
    /// first milestone; the usual 4 would fall short.
    /// </summary>
    [Sample]
    public static async Task StreakMilestone(ModelRoot root)
    {
        await Give(root, days: 7);
        root.DialogManager.SpawnDialogWithData<DailyGoalsStreakMilestoneDialogViewModel>();
    }

    /// <summary>At the board.</summary>
    [Sample]
    public static async Task AtTheBoard(ModelRoot root)
    {
        await Give(root);
        var game = await root.GamesManager.CreateStandardGame(
            new HqxId(1001),
            GameCreateType.Discover,
            GameType.Classic
        );
        // The preload is awaited as an argument, so the game is activated only once it has loaded.
        // The dialog of goals is opened after that, over an active game.
        root.GameboardManager.ActivateGame(
            (await root.GameboardManager.PreloadGame(game!, showErrorDialogs: false))!,
            new GameboardNavigationRouteParameters(game!)
        );
        root.DialogManager.SpawnDialogWithData<PersonalGoalsListGameboardDialogViewModel>();
    }

    /// <summary>As the game's first edition has them.</summary>
    [Sample]
    public static async Task FirstEdition(ModelRoot root)
    {
        await Give(root);
        // Comes after Give, which would clear this challenge again. It has an id of its own, 5, so
        // it stands beside the others instead of replacing one.
        AddGoalsOfFirstEdition(root);
        PanelScreen.ShowCards(("goals/RewardDrawerGoals", []));
    }

    /// <summary>
    /// The two kinds of season start share this path and differ only in the flag handed to the
    /// dialog.
    /// </summary>
    private static async Task BeginSeason(ModelRoot root, bool isFirst)
    {
        await Give(root);
        root.DialogManager.SpawnDialogWithData<RewardsPassSeasonDialogViewModel>(isFirst);
    }

    /// <summary>
    /// The dialog gets its data by position: the season, the rewards, then a flag, so the order
    /// must be kept. SeasonEnd passes the season from Give, while SeasonEndedLongAgo passes null,
    /// for a player whose season is no longer known. The rewards are the same for both.
    /// </summary>
    private static void EndSeason(ModelRoot root, RewardsPassDooberChallengeModel? season) =>
        root.DialogManager.SpawnDialogWithData<RewardsPassEndDialogViewModel>(
            null,
            [
                season,
                new List<MysteryBoxNormalReward>
                {
                    new("lxo2_store_iap_coin") { GrantedCount = 40 },
                    new("heat_map_product") { GrantedCount = 2 },
                    new("sticker_forest") { GrantedCount = 1 },
                },
                false,
            ]
        );
}
