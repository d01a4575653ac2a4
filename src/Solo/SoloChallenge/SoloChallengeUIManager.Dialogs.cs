/*
 * Decides which dialogs, prizes and hints the ladder's screen brings up around its animation. The
 * mastery introduction comes before it; afterwards the news runs one by one, and tickets are
 * offered only if there was none. What has been seen is marked and saved before a dialog opens,
 * and RepeatUnread receives a callback that takes the mark back. The marks lie partly in Model,
 * for all sequences, and partly in the model of each sequence.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Solo;

// What is said and given on the ladder's screen, before and after things have moved there.
public sealed partial class SoloChallengeUIManager
{
    private const int StarsForMasteryIntro = 7;

    private static readonly TimeSpan MasteryTooltipDelay = TimeSpan.FromSeconds(1);

    public async Task ShowPreLadderAnimationDialogs(SoloChallengeSequence sequence)
    {
        // With 6 stars nothing happens yet, with 7 the introduction comes, and the mark in Model
        // keeps it from coming again for another sequence.
        if (Model.HasSeenMasteryRewardsIntro || sequence.MasteryProgress < StarsForMasteryIntro)
            return;
        Model.HasSeenMasteryRewardsIntro = true;
        Save();
        await RepeatUnread(
            _dialogs.SpawnDialogWithData<SoloChallengeMasteryIntroDialogViewModel>(sequence),
            sequence,
            () => Model.HasSeenMasteryRewardsIntro = false
        );
    }

    /// <summary>Ends when the player has closed the last of it, or has gone. What he hasn't seen then waits on.</summary>
    public async Task ShowPostLadderAnimationDialogs(
        bool shouldSuppressLowTicketDialog,
        SoloChallengeSequence sequence,
        Func<bool> isGone
    )
    {
        var saysNothing = true;
        // Each returns whether it had something to tell, and the order matters: ShowMilestone
        // needs the sequence's prize still unclaimed, so it must run before OpenWaitingBoxes.
        Func<SoloChallengeSequence, Task<bool>>[] news =
        [
            ShowMilestone,
            ShowLadderCompletion,
            one => OpenWaitingBoxes(one, isGone),
            ShowMasteryTooltip,
        ];
        foreach (var show in news)
        {
            // The &= evaluates its right side even when saysNothing is already false, so later
            // news still gets its turn. A && here would skip everything after the first that
            // spoke.
            saysNothing &= !await show(sequence);
            if (isGone())
                return;
        }
        if (saysNothing && !shouldSuppressLowTicketDialog)
            await OfferTickets(sequence);
    }

    /// <summary>There is something to open on the ladder.</summary>
    public bool HasWaitingBoxes => WaitingBoxes.Any();

    /// <summary>Of solo games, the oldest first.</summary>
    private IEnumerable<MysteryBoxModel> WaitingBoxes =>
        (
            (ClaimType?[])
                [
                    ClaimType.DefeatSoloSeriesBotGoal,
                    ClaimType.SoloSeriesChallenge,
                    ClaimType.SoloSeriesSequenceChallenge,
                ]
        )
            .SelectMany(type => _boxes.GetUnclaimedMysteryBoxes(type))
            .OrderBy(static box => box.Id);

    /// <summary>All prizes that wait. What couldn't be claimed waits on.</summary>
    private async Task<bool> OpenWaitingBoxes(SoloChallengeSequence sequence, Func<bool> isGone)
    {
        // Becomes true with the first box tried, even if the claim fails, and then no tickets are
        // offered in this round.
        var opened = false;
        // The copy is needed because claiming changes what WaitingBoxes yields. TakeWhile asks
        // before each box, so a player who leaves stops the round between two boxes.
        foreach (var box in WaitingBoxes.ToList().TakeWhile(_ => !isGone()))
        {
            await _rewards.ClaimMysteryBoxAndSurfaceRewards(box);
            opened = true;
            // Only a bot's prize that no longer waits is counted, which leaves out failed claims.
            if (
                box.Claimable.Data is { PackageIdentifier: { } package } data
                && data.ClaimType == ClaimType.DefeatSoloSeriesBotGoal
                && WaitingBoxes.All(other => other.Id != box.Id)
            )
                SoloChallengeTaxonomy.TrackMysteryBoxRewardDisplayed(
                    package,
                    SoloChallengeManager.GetEventAndLevelString(sequence, sequence.LatestCompletedGoalIndex)
                );
        }
        return opened;
    }

    /// <summary>Tells of a prize for stars as long as it waits.</summary>
    private async Task<bool> ShowMilestone(SoloChallengeSequence sequence)
    {
        var model = sequence.SequenceChallengeModel;
        // With 10 stored and a reward at 20 stars the dialog may come; with 20 stored it has been
        // shown. The prize must also still wait for this very sequence.
        if (
            sequence.PreviousIntervalReward is not { } reached
            || model.MasteryStarCountThresholdDialogShownFor >= reached.StarGoal
            || !WaitingBoxes.Any(box =>
                box.Claimable.Data is { } data
                && data.ClaimType == ClaimType.SoloSeriesSequenceChallenge
                && data.ChallengeId == sequence.Id
            )
        )
            return false;
        // Kept for the callback, which must restore the earlier threshold and not 0, or older
        // milestones would count as unseen.
        var before = model.MasteryStarCountThresholdDialogShownFor;
        model.MasteryStarCountThresholdDialogShownFor = reached.StarGoal;
        _challenges.SaveChallenges();
        await RepeatUnread(
            sequence.IsMasteryCompleted
                ? _dialogs.SpawnDialogWithData<SoloChallengeMasteryCompletionDialogViewModel>(sequence)
                : _dialogs.SpawnDialogWithData<SoloChallengeMasteryMilestoneDialogViewModel>(sequence),
            sequence,
            () => sequence.SequenceChallengeModel.MasteryStarCountThresholdDialogShownFor = before
        );
        return true;
    }

    private async Task<bool> ShowLadderCompletion(SoloChallengeSequence sequence)
    {
        var model = sequence.SequenceChallengeModel;
        // Only the last ladder's id is remembered, so another completed ladder is news again.
        if (
            sequence is not { ChallengeCompleted: true, LatestCompletedLadder: { } ladder }
            || model.LastChallengeIdLadderCompletionSeenFor == ladder.ChallengeModel.Id
        )
            return false;
        var before = model.LastChallengeIdLadderCompletionSeenFor;
        model.LastChallengeIdLadderCompletionSeenFor = ladder.ChallengeModel.Id;
        _challenges.SaveChallenges();
        SoloChallengeTaxonomy.TrackChallengeCompleted(SoloChallengeManager.GetEventAndLevelString(sequence));
        await RepeatUnread(
            ladder.Badge is null
                ? _dialogs.SpawnDialogWithData<SoloChallengeLadderCompletionDialogViewModel>(sequence, ladder)
                : _dialogs.SpawnDialogWithData<SoloChallengeBadgeCompletionDialogViewModel>(sequence, ladder),
            sequence,
            () => sequence.SequenceChallengeModel.LastChallengeIdLadderCompletionSeenFor = before
        );
        return true;
    }

    /// <summary>Who has beaten everybody may lack stars.</summary>
    private async Task<bool> ShowMasteryTooltip(SoloChallengeSequence sequence)
    {
        if (!sequence.ChallengeCompleted || sequence.IsMasteryCompleted || Model.HasSeenMasteryIntroTooltip)
            return false;
        // Marked before the delay, so a second call within that second finds it seen. No callback
        // takes this mark back.
        Model.HasSeenMasteryIntroTooltip = true;
        Save();
        await TaskUtil.Delay(MasteryTooltipDelay);
        GameEventBus.Instance.Dispatch(SoloChallengeMiniLadderMasteryTooltipEvent.Instance);
        SoloChallengeTaxonomy.TrackMasteryTooltipDisplayed(SoloChallengeManager.GetEventAndLevelString(sequence));
        return true;
    }

    /// <summary>Unasked, once in a while.</summary>
    private async Task OfferTickets(SoloChallengeSequence sequence)
    {
        // While the tickets aren't known yet, nobody can say that there are too few. The last
        // pattern fails on null, and otherwise yields the challenge and goal used below.
        if (
            !_solo.IsSoloSeriesEnergyEnabled
            || _energy.AreTicketsKnown.IsAwaited
            || _solo.HasActiveGameForSequence(sequence)
            // The player has asked for some himself.
            || _dialogs.DialogStack.GetDialog<SoloChallengeGetEnergyDialogViewModel>() is not null
            || GetNextGoalWithChallengeToSurface(sequence) is not var (challenge, goal)
        )
            return;
        var cost = _solo.GetEnergyCostForGoal(goal.Index, challenge);
        var now = TimeUtils.ServerUnix();
        // A sequence never prompted for counts as shown at time 0. With a cooldown of 100 and a
        // prompt at 1000, a call at 1099 does nothing and one at 1100 may ask again.
        if (
            _energy.HasEnoughEnergy(Tickets, cost)
            || now - Model.LowOnTicketsLastShown.GetValueOrDefault(sequence.Id) < _solo.TicketRefillAutoPromptCooldown
        )
            return;
        // Saved before the dialog opens, so the cooldown runs even if the player declines.
        Model.LowOnTicketsLastShown[sequence.Id] = now;
        Save();
        await CreateGameAfterEnergySpend(goal.Index, "autopop", challenge, lowOnTickets: true);
    }
}
