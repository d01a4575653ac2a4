using System.Numerics;
using Brisko.Core.Tasks;
using Lexaloo.Clubs;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;

namespace Lexaloo.Events;

internal static class TowerSamples
{
    private const int SecondsLeft = 29 * 60 * 60;

    [Sample]
    public static async Task Climb(ModelRoot root)
    {
        await Prepare(root, level: 6);
        root.DialogManager.SpawnDialogWithData<DedidAdozavScreenViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.6));
    }

    /// <summary>With one of each kind of prize.</summary>
    [Sample]
    public static async Task Top(ModelRoot root)
    {
        await Prepare(root, level: 10);
        string[] things = [EconomyManager.GuildsTrophy, EconomyManager.GuildsCoin, "tile_swap_plus"];
        string[] clues = ["word_finder_product", "heat_map_product"];
        root.DedidAdozavManager.UserGoalData!.Rewards =
        [
            Coins(56),
            .. things.Concat(clues).Select(static id => new DedidAdozavRewardWithQuantity { Id = id, Quantity = 2 }),
        ];
        root.DialogManager.SpawnDialogWithData<DedidAdozavScreenViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.6));
    }

    /// <summary>What waits at the top.</summary>
    [Sample]
    public static async Task Preview(ModelRoot root)
    {
        await Prepare(root, level: 1);
        root.DialogManager.SpawnDialogWithData<DedidAdozavScreenViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(2));
    }

    /// <summary>The first hint of the first climb.</summary>
    [Sample]
    public static async Task Tour(ModelRoot root)
    {
        await Preview(root);
        Screen(root).GrandPrize.OnTooltipClicked();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1.5));
    }

    [Sample]
    public static async Task Cheer(ModelRoot root)
    {
        await Climb(root);
        Screen(root).Moment.Show("dedid_adozav_celeb_moment_amazing", seconds: 20);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Leave(ModelRoot root)
    {
        await Climb(root);
        Screen(root).OnLeavePressed();
    }

    [Sample]
    public static void Introduction(ModelRoot root) =>
        root.FTUEUIManager.ShowMultiPanelDialog("ftue_config_dedid_adozav_info");

    [Sample]
    public static void Closed(ModelRoot root) => root.DedidAdozavUIManager.ShowEventEnded(hasWon: true);

    [Sample]
    public static async Task Entry(ModelRoot root)
    {
        await Prepare(root, level: 0);
        root.DialogManager.SpawnDialogWithData<DedidAdozavPaidEntryDialogViewModel>(SurfacingPoint.PopUpDialog);
    }

    [Sample]
    public static async Task Bust(ModelRoot root)
    {
        await Prepare(root, level: 6, isBust: true);
        root.DialogManager.SpawnDialogWithData<DedidAdozavScreenViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.8));
    }

    [Sample]
    public static void PayGhost(ModelRoot root) =>
        root.DialogManager.SpawnStandardDialog("TowerPayDialog", texts: [("desperateBuyCost", 105)]);

    /// <summary>Somebody without a club has won something for one.</summary>
    [Sample]
    public static async Task Club(ModelRoot root)
    {
        _ = root.GuildsUIManager;
        await Prepare(root, level: 6, prize: new() { Id = EconomyManager.GuildsCoin, Quantity = 8 });
        root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        while (!root.GuildsUIManager.CanOfferClub)
            await TaskUtil.Delay(TimeSpan.FromSeconds(0.1));
        root.DialogManager.SpawnDialogWithData<DedidAdozavClubsOneClickJoinDialogViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    /// <summary>The one that the player has chosen, another one, and the end.</summary>
    [Sample]
    public static async Task Cards(ModelRoot root)
    {
        await Prepare(root, level: 0);
        TowerCard[] cards =
        [
            new(0, Coins(7), IsChosen: true, CanOpen: false),
            new(1, Coins(9), IsChosen: false, CanOpen: false),
            new(2, new() { Id = DedidAdozavRewardWithQuantity.Bust }, IsChosen: false, CanOpen: false),
        ];
        var first = PanelScreen.Show(Content.Load<SceneObject>("events/TowerCard").WaitInPlace()!);
        var middle = first.Place.LocalPosition;
        foreach (var card in cards)
        {
            var shown = card.Place == 0 ? first : first.Clone(first.Parent);
            shown.Place.LocalPosition = middle + new Vector3(90 * (card.Place - 1), 0, 0);
            shown.Get<DedidAdozavCardViewModel>()!.Initialize(card, card.Place);
        }
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Card(ModelRoot root)
    {
        await Prepare(root, level: 0);
        await EventTabSamples.Show(root);
    }

    private static DedidAdozavScreenViewModel Screen(ModelRoot root) =>
        root.DialogManager.DialogStack.GetDialog<DedidAdozavScreenViewModel>()!;

    /// <summary>The tower opens only in other weeks.</summary>
    private static async Task Prepare(
        ModelRoot root,
        int level,
        bool isBust = false,
        DedidAdozavRewardWithQuantity? prize = null
    )
    {
        _ = root.DedidAdozavUIManager;
        await EventTabSamples.LogIn(root);
        await root.DedidAdozavManager.WhenEventsKnown;
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        var challenge = new DedidAdozavChallengeModel();
        challenge.Update(
            new ChallengeResponse
            {
                Id = 2,
                Type = new(ChallengeType.DedidAdozavChallenge),
                Status = new(
                    root.ChallengesManager.GetActiveChallengeStatusForType(ChallengeType.DedidAdozavChallenge)
                ),
                StartedAtTimestamp = 1,
                EndedAtTimestamp = TimeUtils.ServerUnix() + SecondsLeft,
                DedidAdozavData = new()
                {
                    CurrentLevel = level,
                    NumberOfLevels = 10,
                    SafeLevels = [5],
                    IsBust = isBust,
                    DesperateBuyCost = isBust ? 90 : 0,
                    DesperateBuyProtectedLevels = 2,
                    Rewards = level > 1 ? [Coins(15), prize ?? new() { Id = "tile_swap_plus", Quantity = 1 }] : [],
                    GrandPrizePreview =
                    [
                        Coins(30),
                        new() { Id = "word_finder_timed_powerup", Quantity = 900 },
                        new() { Id = "heat_map_product", Quantity = 1 },
                        new() { Id = "tile_swap_plus", Quantity = 2 },
                    ],
                    CardsLevel = isBust ? level : 0,
                    Cards = isBust ? [new(), new() { Id = DedidAdozavRewardWithQuantity.Bust }, new(), new()] : [],
                },
            }
        );
        root.ChallengesManager.ChallengeMap[2] = challenge;
        root.DedidAdozavManager.Service = new MockDedidAdozavService(() => challenge.Goal!, new Random(1));
        GameEventBus.Instance.Dispatch(EventCarouselNeedsUpdateEvent.Instance);
    }

    private static DedidAdozavRewardWithQuantity Coins(int count) =>
        new() { Id = "mystery_box_coin", Quantity = count };
}
