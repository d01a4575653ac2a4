/*
 * Puts reward pages and related dialogs on the screen with made-up contents, one sample method for
 * each look. Most go through Show, which prepares the game with Open, has the rewards manager
 * generate a single page and spawns the dialog with it. Scene, Club and BoxInfo call Open
 * themselves, as they spawn their dialogs in other ways. Unlocked uses neither and goes straight
 * to the design screen.
 */
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;

namespace Lexaloo.Store;

internal static class RewardSamples
{
    /// <summary>
    /// Nothing completes this task, so the page never goes on and keeps its spinner once the box is
    /// open.
    /// </summary>
    [Sample]
    public static Task Opening(ModelRoot root) =>
        Show(root, shows =>
            shows.GenerateCongratulationsMysteryBoxModel(["mystery_box_gold_04"], new TaskCompletionSource().Task)
        );

    /// <summary>
    /// Three boxes are the fewest that get the smallest scale.
    /// </summary>
    [Sample]
    public static Task Boxes(ModelRoot root) =>
        Show(root, shows =>
            shows.GenerateCongratulationsMysteryBoxModel(
                ["mystery_box_bronze_04", "mystery_box_gold_04", "mystery_box_platinum_04"],
                new TaskCompletionSource().Task
            )
        );

    [Sample]
    public static Task Received(ModelRoot root) => Show(root, shows => shows.GenerateReceivedModel(Things(2)));

    /// <summary>
    /// The count is in seconds, so 900 is a quarter of an hour.
    /// </summary>
    [Sample]
    public static Task Timed(ModelRoot root) =>
        Show(root, shows =>
            shows.GenerateTimedPowerupModel(new("mystery_box_heat_map_timed_powerup") { GrantedCount = 900 })
        );

    [Sample]
    public static async Task TilePieces(ModelRoot root)
    {
        await TileStyleSamples.Own(root);
        // Set before the page is generated. The page takes the granted count off the progress, so
        // 4 with 3 new pieces counts up from 1.
        root.CustomTilesManager.GetOrAddUserDataForTileSet("tileset_honey").CollectionProgress = 4;
        await Show(root, shows =>
            shows.GenerateSpecialModel(new MysteryBoxTileReward("tileset_honey") { GrantedCount = 3 })
        );
    }

    /// <summary>
    /// Index 2 is the third thing, "tile_swap_plus" with a count of 2.
    /// </summary>
    [Sample]
    public static Task Large(ModelRoot root) =>
        Show(root, shows => shows.GenerateDooberModel(Things(3)[2], shouldDisplayClaimRibbon: true));

    [Sample]
    public static async Task Scene(ModelRoot root)
    {
        await Open(root);
        await root.RewardsUIManager.ShowWatch2EarnReward(
            new("mystery_box_coin") { GrantedCount = 5 },
            coins: 5,
            static () => { },
            isLast: false,
            rewardWouldExceedCoinCap: false
        );
    }

    /// <summary>
    /// The button needs both an action and an amount above 0.
    /// </summary>
    [Sample]
    public static Task SummaryWithScene(ModelRoot root) =>
        Show(root, shows =>
            shows.GenerateSummaryModel(
                Things(2),
                show: new() { WatchToEarnButtonAction = static () => { }, WatchToEarnRewardAmount = 5 }
            )
        );

    [Sample]
    public static Task Summary(ModelRoot root) => Show(root, shows => shows.GenerateSummaryModel(Things(5)));

    /// <summary>For who has none yet.</summary>
    [Sample]
    public static async Task Club(ModelRoot root)
    {
        await Open(root);
        // The trophies are what the club is offered for; the coins remain when a summary drops
        // them.
        var page = root.RewardsUIManager.GenerateSummaryModel(
            [new("mystery_box_coin") { GrantedCount = 5 }, new(EconomyManager.GuildsTrophy) { GrantedCount = 20 }],
            show: new()
            {
                Club = new(LocMain.NamedText("guilds_join_named", new() { ["name"] = "Bees" }), static () =>
                    Task.CompletedTask
                ),
            }
        );
        await root.RewardsUIManager.SpawnRewardsDialogAsync<RewardsDialogViewModel>(new([page]));
    }

    /// <summary>He wants none now.</summary>
    [Sample]
    public static async Task ClubRefused(ModelRoot root)
    {
        await Club(root);
        // A tap while the page comes doesn't count.
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        // The dialog is looked up on the stack, so it must still be open here.
        root.DialogManager.DialogStack.GetDialog<RewardsDialogViewModel>()!.OnSkipClubClick();
    }

    /// <summary>
    /// With the default of 9 to a page, 20 things make a carousel of 9, 9 and 2.
    /// </summary>
    [Sample]
    public static Task ManyThings(ModelRoot root) => Show(root, shows => shows.GenerateSummaryModel(Things(20)));

    [Sample]
    public static Task Intro(ModelRoot root) => Show(root, shows => shows.GenerateIntroModel("stickers/trophy"));

    [Sample]
    public static Task Granting(ModelRoot root) =>
        Show(root, shows => shows.GenerateGrantMysteryBoxModel("mystery_box_platinum_04"));

    [Sample]
    public static void Unlocked(ModelRoot root) =>
        DesignScreen
            .Show(Content.Load<SceneObject>("store/Unlocked").WaitInPlace()!)
            .Get<RewardItemUnlockedViewModel>()!
            .Initialize(new RewardItemUnlockData(AssetRef.Of("stickers/sports-medal"), "A badge"));

    [Sample]
    public static async Task BoxInfo(ModelRoot root)
    {
        await Open(root);
        root.DialogManager.SpawnDialogWithData<MysteryBoxInfoDialogViewModel>(
            root.EconomyManager.GetPackageModel("mystery_box_week_platinum"),
            null
        );
    }

    private static async Task Show(ModelRoot root, Func<RewardsUIManager, RewardContentModelBase> make)
    {
        // Comes before the page is made, since the manager that generates it must be initialized.
        await Open(root);
        var page = make(root.RewardsUIManager);
        await root.RewardsUIManager.SpawnRewardsDialogAsync<RewardsDialogViewModel>(
            new RewardsDialogData([page], ExpectsMore: !page.Skippable)
        );
    }

    /// <summary>
    /// Goes round the five ids, so 20 things hold each of them four times. Coins come at 0, 5, 10
    /// and get 1250, timed helpers at 4, 9, 14 and get 1800 seconds; the others get their index as
    /// count. The 5 in the counts is the length of the list, and both must change together.
    /// </summary>
    private static MysteryBoxNormalReward[] Things(int count)
    {
        string[] ids =
        [
            "mystery_box_coin",
            "word_finder_product",
            "tile_swap_plus",
            "hindsight_product",
            "tile_swap_plus_timed_powerup",
        ];
        return
        [
            .. Enumerable
                .Range(0, count)
                .Select(i => new MysteryBoxNormalReward(ids[i % ids.Length])
                {
                    GrantedCount =
                        i % 5 == 4 ? 1800
                        : i % 5 == 0 ? 1250
                        : i,
                }),
        ];
    }

    /// <summary>
    /// Awaits each step before the next. The last one ends when the packages are fetched, which
    /// BoxInfo needs to find its package.
    /// </summary>
    private static async Task Open(ModelRoot root)
    {
        await root.RewardsUIManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
    }
}
