/*
 * Stages the screens and dialogs of the solo challenges for pictures. A sample logs in as a guest
 * through LogIn, or through Climb when the first ladder should have wins on it, then changes the
 * models by hand and opens its view. Beat fakes wins on the device by feeding goals made-up
 * answers, and ShowLadder opens the ladder and gives it time to settle. State has to be set before
 * the view opens, since the samples don't refresh it afterwards.
 */
using Brisko.Core.Util;
using Lexaloo.Clubs;
using Lexaloo.Common.Time;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Solo;

internal static class SoloChallengeSamples
{
    /// <summary>On the first visit.</summary>
    [Sample]
    public static async Task Begin(ModelRoot root)
    {
        var sequence = await LogIn(root);
        // Marked before the ladder opens, so that the screen finds the introduction already seen.
        root.SoloChallengeUIManager.MarkIntroLadderSeen(sequence);
        await ShowLadder(root, sequence);
    }

    [Sample]
    public static async Task Ladder(ModelRoot root)
    {
        var sequence = await LogIn(root);
        // Two wins put the player before the third opponent, index 2.
        Beat(root, sequence.SoloChallenges[0], 2, 3);
        sequence.SequenceChallengeModel.StreakBonusCount = 2;
        await ShowLadder(root, sequence);
    }

    /// <summary>On the second ladder, with a prize and a flame.</summary>
    [Sample]
    public static async Task SecondLadder(ModelRoot root)
    {
        var sequence = await LogIn(root);
        // Five wins with 12 stars here and one with 2 stars on the next ladder make 14 stars for
        // the sequence. The first ladder needs at least five goals, or Beat runs past its end.
        Beat(root, sequence.SoloChallenges[0], 3, 3, 2, 3, 1);
        Beat(root, sequence.SoloChallenges[1], 2);
        var model = sequence.SequenceChallengeModel;
        (model.StreakBonusCount, model.StreakRevampCurrentStreakLevel) = (4, 1);
        LeaveOutPrizes(root, sequence);
        await ShowLadder(root, sequence);
    }

    /// <summary>Its last opponent guards a badge too.</summary>
    [Sample]
    public static async Task LastLadder(ModelRoot root)
    {
        var sequence = await LogIn(root);
        // The last ladder is left untouched, so that it is the one being climbed once five wins
        // have completed each ladder before it.
        foreach (var ladder in sequence.SoloChallenges.SkipLast(1))
            Beat(root, ladder, 3, 3, 2, 3, 1);
        LeaveOutPrizes(root, sequence);
        await ShowLadder(root, sequence);
    }

    [Sample]
    public static async Task Weekend(ModelRoot root)
    {
        // Pictures are taken on a Thursday.
        if (TimeUtil.Clock is ManualTime clock)
            clock.Advance(TimeSpan.FromDays(2.5));
        // The clock moves before the login, so that the flash ladders are looked for at the
        // weekend: noon on Thursday plus 2.5 days is the midnight on which Sunday begins.
        await LogIn(root);
        // Without an active flash ladder nothing opens.
        if (root.SoloChallengeManager.ActiveFlashSoloChallenges.FirstOrDefault() is { } sequence)
            await ShowLadder(root, sequence);
    }

    /// <summary>Among the games.</summary>
    [Sample]
    public static async Task Card(ModelRoot root) =>
        PanelScreen.ShowCards(("solo/GamesSection", [await LogIn(root), 0, new LadderScreenSamples.Games()]));

    /// <summary>After a turn, when the next game costs a ticket: as the first of the cards, and below others.</summary>
    [Sample]
    public static async Task CardsAfterTurn(ModelRoot root)
    {
        await Climb(root);
        // At least one kind of cell must want to show after the climb, or First throws.
        var offered = root.Get<MainSoloChallengePlaces>().AfterTurnCells.First(static kind => kind.ShouldShow());
        // Built twice, as the two cards need different indexes and the second one's is changed
        // below.
        var (first, second) = (offered.Build(1).First(), offered.Build(1).First());
        second.Index = 1;
        PanelScreen.ShowCards(("solo/AfterTurnCard", [first]), ("solo/AfterTurnCard", [second]));
    }

    [Sample]
    public static async Task FreeRadar(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<TimedWordRadarFtueViewModel>(await LogIn(root));

    [Sample]
    public static async Task Tickets(ModelRoot root)
    {
        var sequence = await LogIn(root);
        // A made-up answer leaves no tickets, with a regeneration time 300 seconds before the
        // server's present. It has to come before the refill dialog opens, which would otherwise
        // meet the guest's real tickets.
        root.EnergyManager.UpdateEnergyWithServerResponse(
            new()
            {
                Energies = new()
                {
                    [EnergyType.SoloSeriesEnergy] = new()
                    {
                        Amount = 0,
                        EnergyRegenTime = TimeUtils.ServerUnix() - 300,
                    },
                },
            }
        );
        root.SoloChallengeUIManager.OpenSoloSeriesEnergyRefillDialog(sequence.SoloChallenges[0], "sample", 1);
    }

    [Sample]
    public static async Task HowItWorks(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<SoloChallengeInfoDialogViewModel>(await LogIn(root));

    [Sample]
    public static async Task Stars(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<SoloChallengeMasteryInfoDialogViewModel>(await Climb(root));

    [Sample]
    public static async Task Milestone(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<SoloChallengeMasteryMilestoneDialogViewModel>(await Climb(root));

    [Sample]
    public static async Task AllBeaten(ModelRoot root)
    {
        // Climb beats the first five opponents of the first ladder, the same ladder that is handed
        // over as completed.
        var sequence = await Climb(root);
        root.DialogManager.SpawnDialogWithData<SoloChallengeLadderCompletionDialogViewModel>(
            sequence,
            sequence.SoloChallenges[0]
        );
    }

    [Sample]
    public static async Task MoreBlanks(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<SoloChallengeNewTilebagDialogViewModel>(await Climb(root));

    [Sample]
    public static async Task NewBadge(ModelRoot root)
    {
        // The dialog is opened directly with the last ladder, though Climb has only won games on
        // the first.
        var sequence = await Climb(root);
        root.DialogManager.SpawnDialogWithData<SoloChallengeBadgeCompletionDialogViewModel>(
            sequence,
            sequence.SoloChallenges[^1]
        );
    }

    [Sample]
    public static async Task AllStars(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<SoloChallengeMasteryCompletionDialogViewModel>(await Climb(root));

    [Sample]
    public static async Task Streak(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<SoloChallengeStreakInfoDialogViewModel>(await Climb(root));

    /// <summary>Each further win brings more.</summary>
    [Sample]
    public static async Task StreakLevels(ModelRoot root)
    {
        // The streak is written over the climbed sequence: three wins at level 2, which brings 3
        // tiles and 3 points. Level 3 is defined as well, so MaxStreakLevel is 3 and there is
        // still a level to reach.
        var sequence = await Climb(root);
        var model = sequence.SequenceChallengeModel;
        (model.StreakBonusCount, model.StreakRevampCurrentStreakLevel) = (3, 2);
        model.StreakRevamp = new()
        {
            Enabled = true,
            MinMatchesWon = 2,
            StreakEffects = new()
            {
                [1] = new() { BonusTiles = 2, BonusPoints = 2 },
                [2] = new() { BonusTiles = 3, BonusPoints = 3 },
                [3] = new() { BonusTiles = 4, BonusPoints = 5 },
            },
        };
        // The ladder comes first and ShowLadder waits for it, so that the dialog opens on top of
        // it.
        await ShowLadder(root, sequence);
        root.SoloChallengeUIManager.ShowStreaksInfoDialog(sequence);
    }

    [Sample]
    public static async Task FirstStreak(ModelRoot root)
    {
        var sequence = await LogIn(root);
        // Set on the model alone; no goal is beaten for it.
        sequence.SequenceChallengeModel.StreakBonusCount = 3;
        root.DialogManager.SpawnDialogWithData<SoloChallengeEogStreaksFtueDialogViewModel>(sequence);
    }

    [Sample]
    public static async Task FirstTime(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<SoloChallengeFtueDialogViewModel>(await LogIn(root));

    [Sample]
    public static async Task NewWeekend(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<FlashSoloChallengeAvailableDialogViewModel>(await LogIn(root));

    [Sample]
    public static async Task ThreeStars(ModelRoot root)
    {
        // The first goal fits the dialog, because Climb gave it three stars.
        var ladder = (await Climb(root)).SoloChallenges[0];
        root.DialogManager.SpawnDialogWithData<SoloChallengeMasteryEarnedDialogViewModel>(ladder.Goals[0], ladder);
    }

    [Sample]
    public static async Task EventCard(ModelRoot root)
    {
        // Only the wins it leaves behind are needed; the card is given no sequence.
        await Climb(root);
        PanelScreen
            .Show(Content.Load<SceneObject>("solo/EventCard").WaitInPlace()!)
            .Get<SoloChallengeCarouselSectionViewModel>()!
            .Initialize(new EventCarouselSectionData(EventCarouselSection.SoloChallenge, 0, true, false, ""), 0);
    }

    private static async Task<SoloChallengeSequence> LogIn(ModelRoot root)
    {
        // Read only so that these are made before the login brings its first answers. The same
        // goes for the clubs below, whose trophy sources are waited for later.
        _ = (root.SoloChallengeUIManager, root.StoreUIManager, root.Get<SoloChallengeDLCSystem>());
        var clubs = root.GuildsLeaderboardManager;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        await root.ExvoManager.FetchGuildLeaguesExperimentsAsync();
        // The ladders arrive some time after the login, so they are asked for every 0.1 seconds.
        // There is no time limit: the back end has to offer a sequence of mini ladders for a
        // sample to go on.
        while (root.SoloChallengeManager.EarliestActiveMiniLaddersSequence is null)
            await TaskUtil.Delay(TimeSpan.FromSeconds(0.1));
        while (clubs.TrophySources.SoloChallengeGameDefeatBot is null)
            await TaskUtil.Delay(TimeSpan.FromSeconds(0.1));
        // Keeps the dialog for newcomers from opening by itself over the sample; FirstTime opens
        // it on its own.
        root.SoloChallengeUIManager.Model.HasSeenFtue = true;
        return root.SoloChallengeManager.EarliestActiveMiniLaddersSequence!;
    }

    /// <summary>
    /// Five wins with 3, 2, 3, 3 and 1 stars, 12 in all, for views that need some progress behind
    /// them.
    /// </summary>
    private static async Task<SoloChallengeSequence> Climb(ModelRoot root)
    {
        var sequence = await LogIn(root);
        Beat(root, sequence.SoloChallenges[0], 3, 2, 3, 3, 1);
        return sequence;
    }

    /// <summary>
    /// Returns 1.5 seconds after the screen was asked for, so that a caller may take its picture or
    /// open something over it.
    /// </summary>
    private static async Task ShowLadder(ModelRoot root, SoloChallengeSequence sequence)
    {
        root.DialogManager.SpawnDialogWithData<SoloChallengeLadderScreenViewModel>(
            new SoloChallengeLadderNavigationRouteParameters { SoloChallengeSequence = sequence }
        );
        await TaskUtil.Delay(TimeSpan.FromSeconds(1.5));
    }

    /// <summary>What tells of them would lie over the ladder.</summary>
    private static void LeaveOutPrizes(ModelRoot root, SoloChallengeSequence sequence)
    {
        root.SoloChallengeUIManager.Model.HasSeenMasteryRewardsIntro = true;
        // With all stars noted as told of, no milestone lies above that number and none is left to
        // announce.
        sequence.SequenceChallengeModel.MasteryStarCountThresholdDialogShownFor = sequence.MasteryStarTotal;
    }

    /// <summary>
    /// Beats the first opponents of a ladder, one for each number of stars given, starting at index
    /// 0. The ladder needs at least that many goals, and its sequence needs a configuration that
    /// names the bot.
    /// </summary>
    private static void Beat(ModelRoot root, SoloChallenge ladder, params int[] stars)
    {
        var bot = ladder.ParentSequence.SequenceChallengeModel.GetChallengeConfigData()!.Config!.BotId;
        foreach (var (index, count) in stars.Index())
        {
            var goal = ladder.Goals[index];
            // The scores are made so that the player wins: three stars against the first opponent
            // give 87 + 81 = 168 to 71, and one star against the fifth still gives 114 to 103.
            var attempt = new JObject
            {
                ["game_id"] = index + 1,
                ["stars"] = count,
                ["scores"] = new JObject
                {
                    [$"{root.UserManager.CurrentUser!.HqxId}"] = 87 + 27 * count,
                    [$"{bot}"] = 71 + 8 * index,
                },
            };
            // Thresholds, configuration and rewards are handed back as the goal has them, so that
            // the answer changes only its outcome.
            goal.Update(
                new()
                {
                    Index = index,
                    Type = new(goal.Type),
                    GoalValue = 1,
                    Progress = 1,
                    Completed = true,
                    StarThresholds = goal.StarThresholds,
                    GoalConfigData = goal.GoalConfigData,
                    Rewards = goal.Rewards,
                    AttemptMeta = attempt,
                }
            );
        }
        // The index of the last opponent beaten, 4 after five wins, so that his defeat counts as
        // already animated.
        ladder.ChallengeModel.GoalIdCompletionAnimPlayedFor = stars.Length - 1;
        // Only the goals were updated above, not the ladder, so its own count has to be set too.
        ladder.ChallengeModel.NumGoalsCompleted.Value = stars.Length;
    }
}
