using Brisko.Core.Tasks;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Events;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Solo;
using Lexaloo.Store;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Home;

internal static class GamesListSamples
{
    [Sample]
    public static async Task Empty(ModelRoot root)
    {
        await Show(root);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Games(ModelRoot root)
    {
        await Show(root);
        AddGames(root);
        // Their pictures come from the back end.
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    /// <summary>All panels with their tabs, as a player with a few games comes home.</summary>
    [Sample]
    public static async Task Home(ModelRoot root)
    {
        // Features show once they are there.
        _ = (root.StoreUIManager, root.FeatureCarouselManager, root.PickMyMatchUIManager, root.SkuMigrationUIManager);
        _ = root.CreateGameScreenCoordinator;
        await LogIn(root);
        AddGames(root);
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        await root.EconomyManager.GetPackageModel("lxo3_offer_welcome")!.WhenLocalizedCost;
        Stage.Current.OpenScene(Content.Load<SceneObject>("scenes/PhoneHomeLayout").WaitInPlace()!, add: true);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1.5));
    }

    /// <summary>As somebody sees them who plays with everybody.</summary>
    [Sample]
    public static async Task ManyGames(ModelRoot root)
    {
        _ = (root.FeatureCarouselManager, root.EventCarouselManager, root.GameModeManager, root.PickMyMatchUIManager);
        await Show(root);
        for (var i = 0; i < 5; i++)
            AddGames(root);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    /// <summary>After a prize, of which the player hasn't seen all.</summary>
    [Sample]
    public static async Task FreeHelper(ModelRoot root)
    {
        await Show(root);
        await root.EconomyManager.FetchCurrentUserInventory();
        // What a new player gets comes now, and after it all that he has.
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
        root.EconomyManager.GetInventoryModel("tile_swap_plus_timed_powerup")!.Expires = ToStringInvariant(
            TimeUtils.ServerUnix() + TimeUtils.HourInSeconds
        );
        root.EconomyManager.GetInventoryModel("sticker_turtle")!.CreatedAt = "2026-12-01T12:00:00+00:00";
        GameEventBus.Instance.Dispatch(new InventoryUpdatedEvent(true));
    }

    [Sample]
    public static async Task Hint(ModelRoot root)
    {
        await Games(root);
        NuxUIManager.Show(MoreGamesHint.MoreGamesMoreFun);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task AfterTurn(ModelRoot root)
    {
        await LogIn(root);
        AddGames(root);
        await Task.WhenAll(root.AfterTurnUIManager.WhenInitialized, root.DiscoverManager.WhenReady);
        await root.AfterTurnUIManager.ShowGameboardATUXDialog();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    /// <summary>The opponent has moved while it was open.</summary>
    [Sample]
    public static async Task AfterTurnAnswered(ModelRoot root)
    {
        await AfterTurn(root);
        root.DialogManager.DialogStack.GetDialog<AfterTurnGameboardDialogViewModel>()!.StaysOpen = true;
        var game = await root.GamesManager.CreateStandardGame(
            new HqxId(1001),
            GameCreateType.Discover,
            GameType.Classic
        );
        var simulation = await root.GameboardManager.PreloadGame(game!, showErrorDialogs: false);
        GameEventBus.Instance.Dispatch(
            new SimulationChangedEvent(simulation!, SimulationUpdateReason.OpponentMadeMove)
        );
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    /// <summary>It is nobody's turn but the others', and one lets wait.</summary>
    [Sample]
    public static async Task AfterTurnElsewhere(ModelRoot root)
    {
        await LogIn(root);
        Add(root, 1005, hoursAgo: 50, "STONE 18");
        await Task.WhenAll(root.AfterTurnUIManager.WhenInitialized, root.DiscoverManager.WhenInitialized);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        await root.AfterTurnUIManager.ShowATUXDialog();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    /// <summary>What features offer then, beside games.</summary>
    [Sample]
    public static async Task AfterTurnFeatures(ModelRoot root)
    {
        await LogInWithFeatures(root);
        Add(root, 1005, hoursAgo: 2, "STONE 18");
        await Task.WhenAll(
            root.DiscoverManager.WhenReady,
            root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync(),
            root.EconomyManager.HasFetchedInventorySinceColdLaunch.WhenValueIsTrueAsync()
        );
        // One that is begun says how much time is left.
        root.CrosswordsManager.Model.TimeSpent = 60;
        List<AfterTurnCellModel> cards =
        [
            .. from feature in root.Managers.OfType<IAfterTurnFeature>()
            from kind in feature.AfterTurnCells
            // Nobody can be invited here.
            where kind.ShouldShow() || kind.Type == AfterTurnCellType.Invite
            from card in kind.Build(1)
            select card,
        ];
        foreach (var (place, card) in cards.Index())
            card.Index = place;
        root.DialogManager.SpawnDialogWithData<AfterTurnOverlayDialogViewModel>(cards);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    /// <summary>What they add to the list, for somebody who plays no game.</summary>
    [Sample]
    public static async Task Features(ModelRoot root)
    {
        await LogInWithFeatures(root);
        ShowPanel(root);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static void Offline(ModelRoot root) => root.DialogManager.SpawnDialogWithData<OfflineModeOverlayViewModel>();

    [Sample]
    public static async Task NewGame(ModelRoot root)
    {
        _ = root.CreateGameScreenCoordinator;
        await LogIn(root);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        root.DialogManager.SpawnDialogWithData<CreateGameScreenViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    /// <summary>Both play several languages.</summary>
    [Sample]
    public static async Task Languages(ModelRoot root)
    {
        await LogIn(root);
        var opponent = root.UserManager.GetUser(new HqxId(1007))!;
        opponent.EnabledLocales = root.UserManager.CurrentUser!.EnabledLocales = [
            LocaleCode.EN.WrapStringEnum(),
            LocaleCode.FR.WrapStringEnum(),
            LocaleCode.DE.WrapStringEnum(),
        ];
        root.DialogManager.SpawnDialogWithData<CreateGameDialogViewModel>(opponent, GameCreateType.Discover);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Partner(ModelRoot root)
    {
        await NewGame(root);
        root.PracticePartnersUIManager.StartCreateOpenPracticePartnersFlow();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    private static void AddGames(ModelRoot root)
    {
        var hoot = new HqxId(1001);
        root.PlayerStatsManager.GetLoggedInUserStats()!.RivalryStats[hoot] = new RivalryStatsModel(hoot, Streak: 4);
        Add(root, 1001, hoursAgo: 1, "VOICE 34", "DANCE 12");
        Add(root, 1004, hoursAgo: 13 * 24 + 20, "STREAM 36", "ZEBRA 48", "TEA 9", "OX 22");
        Add(root, 1009, hoursAgo: 3);
        Add(root, 1005, hoursAgo: 2, "STONE 18");
        Add(root, 1002, hoursAgo: 50, "LION 11", "OWLS 20", "WIND 19");
        Add(root, 1006, hoursAgo: 5, "QUIZ 62", "JAZZ 80", "GAME 9", "OVER 0");
    }

    /// <summary>The player began, and both have moved in turn.</summary>
    private static void Add(ModelRoot root, long opponent, int hoursAgo, params string[] words)
    {
        var (games, users) = (root.GamesManager, root.UserManager);
        var now = TimeUtils.ServerUnix() - hoursAgo * TimeUtils.HourInSeconds;
        var game = new GameModel
        {
            Id = -1 - games.AllGames.Count,
            CreateType = nameof(GameCreateType.Rematch),
            CreatedAtTimestamp = now,
            CreatedByUserId = users.CurrentUserId,
            CurrentMoveUserId = users.CurrentUserId,
            ServerMovesCount = words.Length,
            Flavor = new() { ClassicGameDurationSeconds = 14 * TimeUtils.DayInSeconds, NudgeCooldownTimeHours = 24 },
        };
        game.Users.AddRange([users.CurrentUser!, users.GetUser(new HqxId(opponent))!]);
        foreach (var (index, word) in words.Index())
        {
            var (text, points) = (word.Split(' ')[0], int.Parse(word.Split(' ')[1]));
            game.AddMove(
                new MoveData
                {
                    Id = 1 + index,
                    UserId = game.Users[index % 2].HqxId,
                    MoveIndex = index,
                    Text = text == "OVER" ? "" : "1,",
                    FromX = text == "OVER" ? BoardConstants.MetaMoveGameOver : 7,
                    ToX = text == "OVER" ? (int)users.CurrentUserId.Value : 9,
                    Words = [text],
                    Points = points,
                    CreatedAt = TimeUtils.Epoch.AddSeconds(now).ToString("yyyy-MM-ddTHH:mm:ssZ"),
                }
            );
        }
        games.CacheLocalGame(game);
    }

    private static async Task Show(ModelRoot root)
    {
        await LogIn(root);
        ShowPanel(root);
    }

    /// <summary>As after the first weeks.</summary>
    private static async Task LogInWithFeatures(ModelRoot root)
    {
        _ = (root.FeatureCarouselManager, root.EventCarouselManager, root.GameModeManager, root.PickMyMatchUIManager);
        _ = (
            root.Get<MainSoloChallengePlaces>(),
            root.VadevIdeveUIManager,
            root.WordWheelUIManager,
            root.DailyChallengeUIManager
        );
        _ = (root.CrosswordsUIManager, root.WordSearchUIManager, root.MOTDUIManager, root.GuildsUIManager);
        _ = (root.AchievementsUIManager, root.InboxScreenUIManager, root.WotdManager, root.InviteFriendsUIManager);
        _ = root.Get<SoloChallengeDLCSystem>();
        await LogIn(root);
        await root.FtueFlagManager.FlagDataReady.WhenValueIsTrueAsync();
        foreach (var feature in Enum.GetValues<MilestoneFeatureNames>())
            root.FeatureProgressionManager.OverrideUnlockFeature(feature);
        await Task.WhenAll(root.WordSearchManager.FetchWordSearchPuzzle(), root.VadevIdeveManager.WhenEventsKnown);
        await root.GuildsUIManager.FetchMoreRecommendationsAsync();
        await root.DailyChallengeManager.FreeBoardsRemaining.WhenValueIsAsync(static count => count > 0);
    }

    private static void ShowPanel(ModelRoot root)
    {
        var panel = PanelScreen.Show(Content.Load<SceneObject>("home/GamesPanel").WaitInPlace()!);
        var tab = root.Plenk.Get<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("GamesHomeTab");
        panel.Get<GamesScreenViewModel>()!.Initialize(tab);
    }

    internal static async Task LogIn(ModelRoot root)
    {
        // Managers that come later don't hear of the login.
        _ = (root.EconomyManager, root.DiscoverManager);
        await Task.WhenAll(root.GamesListManager.WhenInitialized, root.NavigationManager.WhenInitialized);
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.UserManager.WhenCurrentUserProfile;
        await root.UserManager.FetchUsersAndProfilesByHqxIds(
            UserGroup.Miscellaneous,
            Enumerable.Range(1001, 9).Select(id => new HqxId(id))
        );
    }
}
