using Brisko.Core.Tasks;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Observables;
using Lexaloo.Store;

namespace Lexaloo.People;

internal static class ProfileSamples
{
    private static readonly HqxId Maya = new(1007);

    [Sample]
    public static async Task NewPlayer(ModelRoot root)
    {
        await FriendSamples.LogIn(root);
        await Show<MyProfileViewModel>(root);
    }

    [Sample]
    public static async Task Mine(ModelRoot root)
    {
        await FriendSamples.LogIn(root);
        var self = root.UserManager.CurrentUser!;
        self.Profile = new()
        {
            FirstName = "Ben",
            LastName = "Carter",
            Image = self.Profile?.Image,
            CreatedAtTimestamp = self.Profile?.CreatedAtTimestamp,
        };
        await Show<MyProfileViewModel>(root);
        // What the back end says comes first.
        Play(root, root.UserManager.CurrentUserId, 1);
    }

    [Sample]
    public static async Task Things(ModelRoot root)
    {
        await GiveFrames(root);
        await GiveTiles(root);
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        // Two are new.
        root.EconomyManager.GetInventoryModel("sticker_turtle")!.CreatedAt = "2025-12-01T12:00:00+00:00";
        root.EconomyManager.GetInventoryModel("sticker_hot_beverage")!.CreatedAt = "2025-12-02T12:00:00+00:00";
        GiveBadges(root, root.UserManager.CurrentUser!);
        await Show<MyProfileViewModel>(root);
        root.DialogManager.DialogStack.FirstDialog()!.Object.Get<MyProfileViewModel>()!.ShowThings();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    /// <summary>He wears the one, and has just got the other.</summary>
    internal static async Task GiveFrames(ModelRoot root)
    {
        await root.ProfileFramesManager.WhenInitialized;
        await FriendSamples.LogIn(root);
        await root.FtueFlagManager.FlagDataReady.WhenValueIsTrueAsync();
        root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Achievements);
        await root.EconomyManager.HasFetchedCoinProducts.WhenValueIsTrueAsync();
        await root.EconomyManager.FetchCurrentUserInventory();
        // Until all has come that a login asks for.
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        foreach (var (id, day) in new[] { ("profile_frame_unicorn", 9), ("profile_frame_castle", 21) })
            root.EconomyManager.Model.InventoryItemMap[id] = new(id)
            {
                Uses = 1,
                CreatedAt = $"2025-12-{day:00}T12:00:00+00:00",
            };
        root.UserManager.CurrentUser!.Profile!.ProfileFrameId = "profile_frame_unicorn";
    }

    [Sample]
    public static async Task Thing(ModelRoot root)
    {
        await Things(root);
        root.InventoryUIManager.ShowSticker(root.StickersManager.GetStickerModel("sticker_turtle")!);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task Stickers(ModelRoot root)
    {
        await FriendSamples.LogIn(root);
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        await Show<StickersProfileViewModel>(root);
    }

    [Sample]
    public static async Task Frames(ModelRoot root)
    {
        await GiveFrames(root);
        await Show<ProfileFramesViewModel>(root);
    }

    [Sample]
    public static async Task TileStyles(ModelRoot root)
    {
        await GiveTiles(root);
        await Show<CustomTilesProfileViewModel>(root);
    }

    [Sample]
    public static async Task TileStylesInfo(ModelRoot root)
    {
        await TileStyles(root);
        root.DialogManager.DialogStack.FirstDialog()!
            .Object.Get<CustomTilesProfileViewModel>()!
            .OnHowItWorksDialogClick();
    }

    /// <summary>He has three styles, and pieces of another one.</summary>
    private static async Task GiveTiles(ModelRoot root)
    {
        await Task.WhenAll(root.CustomTilesUIManager.WhenInitialized, root.FeatureProgressionManager.WhenInitialized);
        await FriendSamples.LogIn(root);
        await root.FtueFlagManager.FlagDataReady.WhenValueIsTrueAsync();
        root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Achievements);
        root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        await root.CustomTilesManager.FetchCustomTilesData(force: true);
        foreach (var (index, id) in new[] { "tileset_oak", "tileset_moon", "tileset_plume" }.Index())
            root.CustomTilesManager.GetOrAddUserDataForTileSet(id).CompletedAt = 2_000_000_000 - index;
        root.CustomTilesManager.GetOrAddUserDataForTileSet("tileset_candy").CollectionProgress = 5;
        root.CustomTilesManager.Model.InventoryModel.EquippedTilesetId = "tileset_moon";
    }

    [Sample]
    public static async Task Badges(ModelRoot root)
    {
        await root.BadgeCaseScreenUIManager.WhenInitialized;
        await FriendSamples.LogIn(root);
        await Show<BadgeCaseScreenViewModel>(root);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        GiveBadges(root, root.UserManager.CurrentUser!);
    }

    [Sample]
    public static async Task Badge(ModelRoot root)
    {
        await Badges(root);
        await Show<BadgeDialogViewModel>(
            root,
            root.BadgeCaseScreenUIManager.GetBadges(root.UserManager.CurrentUser)[0]
        );
    }

    /// <summary>Three of them, on three days.</summary>
    private static void GiveBadges(ModelRoot root, UserModel user)
    {
        BadgeType[] types = [BadgeType.DailyGoalChallenge, BadgeType.DailyBoardChallenge, BadgeType.DailyLoginBonus];
        int[] ids = [1, 4, 5];
        root.BadgeManager.MergeBadgeUserData(
            user.Profile!,
            [.. ids.Zip(types, static (id, type) => new BadgeUserDataResponse
                    {
                        BadgeId = id,
                        Type = new(type),
                        InventoryItem = new() { AwardedAt = $"{1_765_500_000 + id * 86_400}" },
                    })]
        );
    }

    [Sample]
    public static async Task Edit(ModelRoot root)
    {
        await FriendSamples.LogIn(root);
        await Show<EditProfileViewModel>(root);
    }

    [Sample]
    public static void Countries(ModelRoot root) =>
        root.DialogManager.ShowScrollSelector(
            LocUtils.GetAllLocalizedCountryNamesSorted(),
            140,
            static (_, _) => { },
            enableHapticFeedback: false
        );

    [Sample]
    public static async Task Opponent(ModelRoot root)
    {
        await FriendSamples.LogIn(root);
        await root.UserManager.FetchUsersAndProfilesByHqxIds(UserGroup.Miscellaneous, [Maya]);
        var maya = root.UserManager.GetUser(Maya)!;
        maya.Level = 3;
        GiveBadges(root, maya);
        maya.EnabledLocales = [LocaleCode.EN.WrapStringEnum(), LocaleCode.ES.WrapStringEnum()];
        await Show<OpponentProfileViewModel>(root, maya);
        Play(root, root.UserManager.CurrentUserId, 1);
        Play(root, Maya, 1.1f);
    }

    /// <summary>How the two have played against each other.</summary>
    [Sample]
    public static async Task Rivals(ModelRoot root)
    {
        await Opponent(root);
        var profile = root.DialogManager.DialogStack.FirstDialog()!.Object;
        var rivals = profile.Find("Bottom")!;
        rivals.Active = true;
        rivals.Get<OpponentProfileBottomViewModel>()!.Initialize(Against(1, 0.54f), Against(1.2f, 0.46f));
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
        profile.Below<LiteScrollRect>().First().VerticalNormalizedPosition = 0.3f;
    }

    private static HeadToHeadStatsDataResponse Against(float skill, float share) =>
        new()
        {
            WinLossCount = new() { WinCount = (int)(6 * skill) },
            TotalScore = (int)(2841 * skill),
            HighestGameScore = new() { Score = (int)(412 * skill) },
            AverageGameScore = 258 * skill,
            BestWinStreak = 3,
            MoveScoreGraph = GraphOf(skill),
            DlPlayed = share,
            TlPlayed = share,
            DwPlayed = share,
        };

    [Sample]
    public static async Task Portrait(ModelRoot root)
    {
        await Opponent(root);
        await Show<OpponentProfileOverlayViewModel>(root, root.UserManager.GetUser(Maya)!);
    }

    [Sample]
    public static async Task Safety(ModelRoot root)
    {
        await Opponent(root);
        await Show<OpponentProfileChatSettingsViewModel>(root, root.UserManager.GetUser(Maya)!);
    }

    [Sample]
    public static async Task Cards(ModelRoot root)
    {
        await FriendSamples.LogIn(root);
        HqxId[] players = [new(1005), Maya, new(1009)];
        await root.UserManager.FetchUsersAndProfilesByHqxIds(UserGroup.Miscellaneous, players);
        Play(root, root.UserManager.CurrentUserId, 1);
        Play(root, Maya, 1.1f);
        PlayerCardModel[] cards =
        [
            .. root.UserManager.GetUsers(players).Select(user => new PlayerCardModel(user, "discover")),
        ];
        await Show<PlayerCardCarouselDialogViewModel>(root, Maya, cards);
    }

    /// <summary>The player is the best one of the month.</summary>
    [Sample]
    public static async Task Congratulations(ModelRoot root)
    {
        await FriendSamples.LogIn(root);
        var page = root.RewardsUIManager.GenerateMOTDCongratulationsModel(root.UserManager.CurrentUser!, 12);
        await root.RewardsUIManager.SpawnRewardsDialogAsync<RewardsDialogViewModel>(
            new RewardsDialogData([page], ExpectsMore: !page.Skippable)
        );
    }

    private static async Task Show<T>(ModelRoot root, params object[] data)
        where T : DialogViewModelBase
    {
        root.DialogManager.SpawnDialogWithData<T>(data);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    private static Dictionary<string, double> GraphOf(float skill) =>
        new()
        {
            ["1"] = 18.2 * skill,
            ["2"] = 21.5,
            ["3"] = 20.1,
            ["4"] = 22.8,
            ["5"] = 24.6 * skill,
        };

    private static void Play(ModelRoot root, HqxId player, float skill)
    {
        root.PlayerStatsManager.GetOrAddStatsModel(player).Stats = new UserStatsDataResponse
        {
            AverageGameScore = 236 * skill,
            AverageMoveScore = 24 * skill,
            HighestGameScore = new() { Score = (int)(505 * skill) },
            UniqueWordsCount = (long)(1824 * skill),
            WinLossCount = new()
            {
                WinCount = 128,
                TieCount = 6,
                LossCount = 97,
            },
            TopMove = new() { WordsInMove = ["quartz"], Score = 92 },
            LongestWord = new() { Word = "blueberry", Score = 62 },
            ThirtyPointWordCount = 214,
            FiftyPointWordCount = 33,
            HundredPointWordCount = 2,
            MoveScoreGraph = GraphOf(skill),
            DlPlayed = 0.54f,
            TlPlayed = 0.47f,
            DwPlayed = 0.61f,
            TwPlayed = 0.38f,
            Unique2LetterWordsCount = 71,
            Unique3LetterWordsCount = 212,
            UniqueScarceWordsCount = 48,
            PlayedAll7TilesCount = 19,
            DistanceOfTiles = 86.7f,
        };
        GameEventBus.Instance.Dispatch(new UserStatsUpdatedEvent(player));
    }
}
