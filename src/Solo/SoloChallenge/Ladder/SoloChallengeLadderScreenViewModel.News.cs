/*
 * Plays what is new on the ladder screen as a fixed row of awaited steps: dialogs, animations, the
 * move to the next ladder and hints. ShowNews runs them and asks IsGone after each, so leaving
 * drops the rest. Meanwhile _isShowingNews is true and Refresh does nothing. Animations are
 * started by events on the bus, and the step then waits until IsLadderScreenAnimating is false.
 */
using Lexaloo.Clubs;

namespace Lexaloo.Solo;

// What has happened since the player was here: one thing after the other, until he leaves.
public sealed partial class SoloChallengeLadderScreenViewModel
{
    private const string SoloChallengeNoPopupsReason = "SoloChallengeEntryFlow";
    private const float PulseGrowth = 0.25f;
    private const float PulseEnd = 0.5f;

    /// <summary>
    /// True from the moment a wallet tooltip is asked for until it is dismissed or the screen is
    /// destroyed.
    /// </summary>
    private readonly Observable<bool> _energyWalletTooltipShowing = new(false);
    private readonly Observable<bool> _isShowingNews = new(false);
    private bool _hasJustSeenLadderCompletion;
    private bool _hasExplained;

    /// <summary>The ladder to which the screen has led, by its place. Whoever goes elsewhere isn't led back.</summary>
    private int _shownLadder;

    private async Task ShowNews()
    {
        // Has to come before the steps: they mark the completion as seen, after which HasNews is
        // false and no stars would be found.
        CountStars(FindStarsToCome());
        var popups = ModelRoot.PopupManager;
        popups.SuppressPopups(true, SoloChallengeNoPopupsReason);
        // The block also ends on an early return or a failing step, so popups don't stay
        // suppressed.
        using (_isShowingNews.Begin(() => popups.SuppressPopups(false, SoloChallengeNoPopupsReason)))
        {
            // These are functions, not running tasks, so each step starts after the one before has
            // ended and sees the state it left. CanExplain in the last one, for example, is false
            // once Introduce has shown its dialog.
            Func<Task>[] steps =
            [
                () => ModelRoot.NavigationManager.WhenNotNavigating,
                () => Screens.ShowPreLadderAnimationDialogs(SoloChallengeSequence),
                ShowWhatHappened,
                PulseStreak,
                ShowTrophies,
                () =>
                    Screens.ShowPostLadderAnimationDialogs(_hasJustSeenLadderCompletion, SoloChallengeSequence, () =>
                        IsGone
                    ),
                GoOnToNextLadder,
                Introduce,
                TellOfTickets,
                () => CanExplain ? Screens.ShowTimedWordRadarFtue(SoloChallengeSequence) : Task.CompletedTask,
            ];
            foreach (var step in steps)
            {
                await step();
                // Leaving also skips the last refresh and the autostart below.
                if (IsGone)
                    return;
            }
        }
        // If no step has let the stars fly, the bar counts them now.
        CountStars(toCome: 0);
        // Stands outside the block because Refresh returns at once while news is showing. It can
        // start ShowNews again if another result has come in.
        Refresh();
        await AutostartGameFromDeeplinkIfNeeded();
    }

    private async Task ShowWhatHappened()
    {
        if (ChallengeForSelectedTab is not { } ladder)
            return;
        if (SoloChallengeUIManager.ShouldPlayLadderIntroForSequence(SoloChallengeSequence))
        {
            await AnimateLadderIntro(ladder);
            return;
        }
        // The list gets its full scroll time before the animation begins at that goal.
        ScrollToRelevantGoal(ladder);
        await TaskUtil.Delay(TimeSpan.FromSeconds(DefaultScrollDuration));
        if (IsGone)
            return;
        if (SoloChallengeUIManager.HasUnseenProgressCompletion(ladder))
            await AnimateProgressionGameCompletion(ladder);
        else if (Screens.HasUnseenMasteryCompletion(ladder))
            await AnimateMasteryGameCompletion(ladder);
    }

    /// <summary>Leads down from the top to the first opponent.</summary>
    private async Task AnimateLadderIntro(SoloChallenge ladder)
    {
        GameEventBus.Instance.Dispatch(SoloChallengeMiniLadderIntroAnimationEvent.Instance);
        // Allows 0.4 seconds for each goal: with 10 goals the scroll takes 4 seconds and ends at
        // item 9, as goal 0 is the last in the list.
        ScrollToGoal(ladder, 0, ladder.Goals.Count * 0.4f);
        await Screens.IsLadderScreenAnimating.WhenValueIsFalseAsync();
        Screens.MarkIntroLadderSeen(SoloChallengeSequence);
    }

    private async Task AnimateProgressionGameCompletion(SoloChallenge ladder)
    {
        var completed = ladder.LatestCompletedGoalIndex;
        // Box and opponents look then as they will from now on.
        Screens.MarkProgressCompletionSeenForGoal(ladder, completed);
        // Marked along with the progress, or the same goal would count as unseen mastery in the
        // next run.
        Screens.MarkMasteryCompletionSeenForGoal(ladder, completed);
        await Animate(new SoloChallengeMiniLadderAnimateProgressionEvent(completed));
        if (ladder.IsChallengeCompleted)
            await Animate(SoloChallengeMiniLadderAnimateMysteryBoxEvent.Instance);
        else
            await Animate(SoloChallengeMiniLadderAnimateUnlockEvent.Instance);
        // Goals with no claimable rewards, null or empty, aren't tracked as a tier.
        if (ladder.Goals[completed].Rewards?.Claimables is { Count: > 0 })
            SoloChallengeTaxonomy.TrackTierCompletion(
                SoloChallengeManager.GetEventAndLevelString(
                    SoloChallengeSequence,
                    SoloChallengeSequence.LatestCompletedGoalIndex
                )
            );
    }

    /// <summary>He was played once more, perhaps for another star.</summary>
    private async Task AnimateMasteryGameCompletion(SoloChallenge ladder)
    {
        if (Solo.GetMostRecentGameForSequence(SoloChallengeSequence) is not { GameData.GoalIndex: { } index } game)
            return;
        // Marked after a lost game too: otherwise HasNews would stay true and the Refresh that
        // ends ShowNews would start it again.
        Screens.MarkMasteryCompletionSeenForGoal(ladder, index);
        if (game.IsLocalPlayerWinner)
            await Animate(new SoloChallengeMiniLadderAnimateProgressionEvent(index));
    }

    private async Task PulseStreak()
    {
        if (
            Screens.DidReturnFromGameboard
            || Solo.GetStreakStateForSequence(SoloChallengeSequence) != SoloChallengeStreakState.Active
            || StreakIconTransform.OrNull() is not { } icon
        )
            return;
        // Grows for 0.25 seconds and shrinks for 0.5; the sequence isn't awaited, so the delay
        // below waits for the sum, 0.75 seconds.
        new Sequence().Append(icon.ScaleTo(1.2f, PulseGrowth)).Append(icon.ScaleTo(1, PulseEnd));
        await TaskUtil.Delay(TimeSpan.FromSeconds(PulseGrowth + PulseEnd));
    }

    /// <summary>Those for the player's club.</summary>
    private Task ShowTrophies() =>
        !SoloChallengeSequence.IsFlashSoloChallenge && ModelRoot.Find<GuildsTrophyMomentUIManager>() is { } trophies
            ? trophies.ShowCumulativeMasteryStarsTrophyMomentIfNeededAsync(SoloChallengeSequence.MasteryProgress)
            : Task.CompletedTask;

    private async Task GoOnToNextLadder()
    {
        _hasJustSeenLadderCompletion = false;
        var next = SoloChallengeSequence.LatestUnlockedLadderIndex;
        // Goes on only from a completed ladder, and only if the latest unlocked one isn't where
        // the screen has already led.
        if (ChallengeForSelectedTab is not { IsChallengeCompleted: true } || _shownLadder == next)
            return;
        _shownLadder = next;
        _hasJustSeenLadderCompletion = true;
        SoloChallengeTaxonomy.TrackUnlockedLadder(
            next,
            $"{SoloChallenges[next].ChallengeModel.Id}-{SoloChallengeSequence.LatestPlayableGoal?.GoalValue}"
        );
        await TaskUtil.Delay(LookAround);
        if (!IsGone)
            GameEventBus.Instance.Dispatch(new SoloChallengeMiniLadderTabPressedEvent(next));
    }

    /// <summary>One thing a visit, and none to who comes back from a board: he may be on his way to his other games.</summary>
    private bool CanExplain => !_hasExplained && !Screens.DidReturnFromGameboard;

    private async Task Introduce()
    {
        // ShowMainFtue comes last because it opens the dialog. If it gives none, _hasExplained
        // stays false and a later hint may still come.
        if (!CanExplain || !Screens.ShouldShowFtue() || Screens.ShowMainFtue(SoloChallengeSequence) is not { } dialog)
            return;
        _hasExplained = true;
        await dialog.WhenClosed;
    }

    /// <summary>Prizes may bring more than come by themselves, up to a limit.</summary>
    private async Task TellOfTickets()
    {
        await Screens.GrantOverCapEnergy();
        if (IsGone)
            return;
        if (Solo.ShouldShowOverCapFTUETooltip())
        {
            // Leaves the hint unmarked, so it can come on another visit.
            if (!CanExplain)
                return;
            _hasExplained = true;
            Solo.SetHasSeenSoloChallengeOverTheCapTooltipFTUE(true);
            SoloChallengeTaxonomy.TrackFTUEOverCapTooltipViewed(
                ModelRoot.EnergyManager.GetEnergy(EnergyType.SoloSeriesEnergy)
            );
            await ShowWalletTooltip(ftue: true);
        }
        else if (Solo.ShouldShowSoloChallengeMaxCapTooltip())
        {
            // This tooltip neither asks CanExplain nor uses up the visit's one explanation.
            Solo.SetHasSeenSoloChallengeMaxCapTooltip(true);
            await ShowWalletTooltip(ftue: false);
        }
    }

    private Task ShowWalletTooltip(bool ftue)
    {
        // Set before the event is sent; the other way round, a dismissal in between would be
        // overwritten and the wait wouldn't end.
        _energyWalletTooltipShowing.Value = true;
        GameEventBus.Instance.Dispatch(new SoloChallengeEnergyTooltipEvent(ftue));
        return _energyWalletTooltipShowing.WhenValueIsFalseAsync();
    }

    private static Task Animate<T>(T part)
        where T : class, IEvent
    {
        GameEventBus.Instance.Dispatch(part);
        return Screens.IsLadderScreenAnimating.WhenValueIsFalseAsync();
    }
}
