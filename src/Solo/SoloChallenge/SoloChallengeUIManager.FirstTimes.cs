namespace Lexaloo.Solo;

// What is explained once, on the board and with the result.
public sealed partial class SoloChallengeUIManager
{
    /// <summary>Explains wins in a row to who has just got his first better tiles, or the best where they have levels.</summary>
    public async Task ShowStreaksDialogFtue(SoloChallengeSequence sequence)
    {
        var model = sequence.SequenceChallengeModel;
        var isDue = SoloChallengeManager.IsStreakRevampEnabledForSequence(sequence)
            ? model.StreakRevampCurrentStreakLevel == model.MaxStreakLevel && !model.HasUserSeenCurrentStreakLevel
            : !Model.HasSeenStreaksFtue
                && _solo.GetWinsForStreak(sequence) is > 0 and var wins
                && SoloChallengeManager.GetCurrentStreakForSequence(sequence) >= wins;
        if (!isDue)
            return;
        Model.HasSeenStreaksFtue = true;
        Save();
        await ShowOnBoard<SoloChallengeEogStreaksFtueDialogViewModel>(sequence).UntilClosed();
    }

    /// <summary>Points at the ladder's card above the games, and leads there when the hint is tapped away.</summary>
    public void ShowGameListFtue(SoloChallengeSequence? sequence)
    {
        if (sequence is null)
            return;
        if (_navigation.CurrentRoute.Value?.RouteName is not (NavigationRoute.ColdLaunch or NavigationRoute.Games))
            _navigation.NavigateTo(NavigationRoute.Games);
        GameEventBus.Instance.Dispatch(
            new CarouselHighlightEvent(
                sequence.IsFlashSoloChallenge
                    ? FeatureCarouselSection.FlashSoloChallenge
                    : FeatureCarouselSection.SoloChallenge,
                "k3_solo_series_ftue_tooltip_title",
                OnShow: () =>
                {
                    SoloChallengeTaxonomy.TrackGameListFTUEView();
                    Model.HasSeenFtue = true;
                    Save();
                },
                OnHide: () =>
                {
                    // Whoever goes elsewhere meanwhile isn't held up.
                    if (_navigation.IsNavigating.Value)
                        return;
                    SoloChallengeTaxonomy.TrackCarouselFTUEClick();
                    FromGLFtue = true;
                    NavigateToLadderScreen(sequence, autostart: false);
                }
            )
        );
    }

    /// <summary>Once, for the first ladder that has such a prize.</summary>
    public async Task ShowTimedWordRadarFtue(SoloChallengeSequence sequence)
    {
        if (
            Model.HasSeenTimedWordRadarFtue
            || !sequence.IsFlashSoloChallenge
            || sequence.LatestUnlockedLadder is not { IsChallengeCompleted: false } ladder
            || !HasTimedWordRadar(ladder)
        )
            return;
        Model.HasSeenTimedWordRadarFtue = true;
        Save();
        await RepeatUnread(_dialogs.SpawnDialogWithData<TimedWordRadarFtueViewModel>(sequence), sequence, () =>
            Model.HasSeenTimedWordRadarFtue = false
        );
    }

    /// <summary>It goes when the player is led to another game while it is still loading.</summary>
    private DialogController? ShowOnBoard<T>(SoloChallengeSequence sequence)
        where T : DialogViewModelBase
    {
        var dialog = _dialogs.SpawnDialogWithData<T>(sequence);
        if (dialog is not null)
            CloseElsewhere(dialog, sequence).DoNotAwait(Log<SoloChallengeUIManager>.Instance);
        return dialog;
    }

    private async Task CloseElsewhere(DialogController dialog, SoloChallengeSequence sequence)
    {
        await Task.WhenAny(dialog.WhenActive, dialog.WhenClosed);
        if (SequenceOnBoard != sequence)
            dialog.Close();
    }

    /// <summary>Whoever is led to another game before he has closed it is told the next time.</summary>
    private async Task RepeatUnread(DialogController? dialog, SoloChallengeSequence sequence, Action forget)
    {
        await dialog.UntilClosed();
        if (dialog is null or { IsLeft: false } && (_gameboard.GameSimulation is null || SequenceOnBoard == sequence))
            return;
        forget();
        Save();
        _challenges.SaveChallenges();
    }

    private bool HasTimedWordRadar(SoloChallenge ladder) =>
        _economy.GetPackageModel(ladder.RewardId)?.PackageProducts is [{ Product.RollPreview: { } preview }, ..]
        && preview.Any(static item => item.Name.Value == PreviewItemType.TimedWordRadar);

    /// <returns>Whether it is the first game, in which the stars have to be explained.</returns>
    public bool TakeFirstSightOfStars()
    {
        if (Model.HasSeenMasteryStarFtueTooltip)
            return false;
        Model.HasSeenMasteryStarFtueTooltip = true;
        Save();
        return true;
    }

    /// <returns>Whether the player is asked for tickets for the first time.</returns>
    public bool TakeFirstSightOfTickets()
    {
        if (Model.HasSeenEnergyFtue)
            return false;
        Model.HasSeenEnergyFtue = true;
        Save();
        return true;
    }
}
