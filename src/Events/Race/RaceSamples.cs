using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;

namespace Lexaloo.Events;

internal static class RaceSamples
{
    [Sample]
    public static Task Before(ModelRoot root) => Show(root, null);

    [Sample]
    public static Task Running(ModelRoot root) => Show(root, DoziRodoLeaderboardStatus.Active);

    [Sample]
    public static Task Lost(ModelRoot root) => Show(root, DoziRodoLeaderboardStatus.Lost);

    [Sample]
    public static Task Won(ModelRoot root) => Show(root, DoziRodoLeaderboardStatus.Won);

    /// <summary>All are won, and the last one can be won once more.</summary>
    [Sample]
    public static async Task Again(ModelRoot root)
    {
        await Prepare(root, DoziRodoLeaderboardStatus.Won);
        var goal = root.DoziRodoManager.UserGoalData!;
        // He has opened his box.
        root.EconomyManager.Model.ClaimableItemMap.Remove(1);
        (goal.Tier, goal.FinalTierWinsCompleted, goal.FinalTierRepeatMaxWinCount) = (2, 1, 3);
        goal.FinalTierRepeatWinRewards = new() { AvailableAfter = 1, Reward = "race_box_1" };
        root.DialogManager.SpawnDialogWithData<DoziRodoLeaderboardScreenViewModel>("sample");
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Start(ModelRoot root)
    {
        await Prepare(root, null);
        root.DialogManager.SpawnDialogWithData<DoziRodoStartRaceBannerDialogViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static void Introduction(ModelRoot root) => root.DoziRodoUIManager.ShowFTUEDialog();

    [Sample]
    public static void Over(ModelRoot root) => root.DoziRodoUIManager.ShowEventEnded();

    [Sample]
    public static async Task Step(ModelRoot root)
    {
        await Prepare(root, DoziRodoLeaderboardStatus.Active);
        root.DialogManager.SpawnDialogWithData<DoziRodoDooberWidgetViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.2));
        // The widget is gone before a picture is taken, otherwise.
        root.DialogManager.DialogStack.GetDialog<DoziRodoDooberWidgetViewModel>()?.CancelCloseAfterSeconds();
    }

    [Sample]
    public static async Task Banner(ModelRoot root)
    {
        await Prepare(root, DoziRodoLeaderboardStatus.Active);
        PanelScreen
            .Show(Content.Load<SceneObject>("events/RaceBanner").WaitInPlace()!)
            .Get<DoziRodoATUXCardViewModel>()!
            .Initialize();
    }

    [Sample]
    public static async Task Card(ModelRoot root)
    {
        await Prepare(root, DoziRodoLeaderboardStatus.Active);
        await EventTabSamples.Show(root);
    }

    private static async Task Show(ModelRoot root, DoziRodoLeaderboardStatus? status)
    {
        await Prepare(root, status);
        root.DialogManager.SpawnDialogWithData<DoziRodoLeaderboardScreenViewModel>("sample");
        // The racers arrive.
        await TaskUtil.Delay(TimeSpan.FromSeconds(1.2));
    }

    /// <summary>There are races only in other weeks.</summary>
    private static async Task Prepare(ModelRoot root, DoziRodoLeaderboardStatus? status)
    {
        _ = (root.DoziRodoUIManager, root.DiscoverManager);
        await EventTabSamples.LogIn(root);
        await root.DiscoverManager.WhenReady;
        await root.DoziRodoManager.WhenEventsKnown;
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        // Who shows the race asks for it, and would hear that there is none.
        await root.DoziRodoManager.FetchLeaderboard();
        var others = root.DiscoverManager.DiscoverUsers.Take(4).Select(static user => user.HqxId);
        var ahead = status == DoziRodoLeaderboardStatus.Won ? 0 : 1;
        var challenge = new DoziRodoChallengeModel();
        challenge.Update(
            new ChallengeResponse
            {
                Id = 1,
                Type = new(ChallengeType.DoziRodoChallenge),
                Status = new(root.ChallengesManager.GetActiveChallengeStatusForType(ChallengeType.DoziRodoChallenge)),
                StartedAtTimestamp = 1,
                EndedAtTimestamp = 1767312000,
                DoziRodoData = new()
                {
                    Tier = status is null ? 0 : 1,
                    RaceTiers =
                    [
                        new()
                        {
                            MoveThreshold = 15,
                            DashPointGoal = 4,
                            Reward = "race_box_1",
                        },
                        new()
                        {
                            MoveThreshold = 18,
                            DashPointGoal = 6,
                            Reward = "race_box_2",
                        },
                        new()
                        {
                            MoveThreshold = 20,
                            DashPointGoal = 8,
                            Reward = "race_box_3",
                        },
                    ],
                    Leaderboard = status is { } known
                        ? new()
                        {
                            Id = 1,
                            Tier = 1,
                            Status = new(known),
                            Rankings =
                            [
                                .. others
                                    .Take(ahead)
                                    .Append(root.UserManager.CurrentUserId)
                                    .Concat(others.Skip(ahead))
                                    .Select(
                                        (id, place) =>
                                            new DoziRodoLeaderboardRankingData
                                            {
                                                Id = id,
                                                Score = (known == DoziRodoLeaderboardStatus.Active ? 5 : 6) - place,
                                            }
                                    ),
                            ],
                        }
                        : null,
                },
            }
        );
        root.ChallengesManager.ChallengeMap[1] = challenge;
        if (status == DoziRodoLeaderboardStatus.Won)
            root.EconomyManager.Model.ClaimableItemMap[1] = new(
                1,
                new()
                {
                    ClaimType = new(ClaimType.DoziRodoChallenge),
                    PackageIdentifier = "race_box_2",
                    ChallengeId = 1,
                }
            );
        GameEventBus.Instance.Dispatch(EventCarouselNeedsUpdateEvent.Instance);
    }
}
