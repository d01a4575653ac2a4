namespace Lexaloo.Solo;

// What is shown on its own account between games.
public sealed partial class SoloChallengeUIManager : IPopupSource
{
    public IEnumerable<PopupConfig> Popups =>
        [
            new("FlashSoloChallengeAvailable", ShouldShowFlashSoloChallengeAvailableDialog, ShowFlashDialog),
            new(
                "SoloProgressionFtue",
                ShouldShowFtue,
                () => ShowMainFtue(GetSequenceByMostRecentlyPlayed()),
                () => Save(static model => model.HasSeenFtue = false)
            ),
            new("SoloChallengeNewTilebag", ShouldShowNewTilebagDialog, ShowNewTilebagDialog),
        ];

    /// <summary>A weekend that has begun, while the player knows nothing of it.</summary>
    private SoloChallengeSequence? NewFlashSequence =>
        _solo is { ShouldShowEventStartDialog: true } && _solo.IsFlashSoloChallengeAvailable()
            ? _solo.ActiveFlashSoloChallenges.FirstOrDefault(sequence =>
                sequence is { HasAttempted: false, SequenceChallengeModel.HasShownChallengeAvailableIntro: false }
                && _solo.GetMostRecentGameForSequence(sequence) is not { LocalPlayerDidMove: true }
                && IsDLCReady(sequence)
            )
            : null;

    private SoloChallengeSequence? SequenceOnBoard =>
        _solo.GetSoloChallengeSequenceForGame(_gameboard.GameSimulation?.Game as GameModel);

    public bool ShouldShowFlashSoloChallengeAvailableDialog() => NewFlashSequence is not null;

    /// <summary>Who hasn't begun to climb is told what it is, once he has come near it.</summary>
    public bool ShouldShowFtue() =>
        _isOnline.Value
        && !Model.HasSeenFtue
        && !IsGoingToGame
        && GetSequenceByMostRecentlyPlayed() is { } sequence
        && IsDLCReady(sequence)
        && !_solo.HasPlayed;

    /// <param name="sequence">Whose picture it shows.</param>
    public DialogController? ShowMainFtue(SoloChallengeSequence? sequence)
    {
        if (sequence is null)
            return null;
        Model.HasSeenFtue = true;
        Save();
        var dialog = _dialogs.SpawnDialogWithData<SoloChallengeFtueDialogViewModel>(sequence);
        RepeatUnread(dialog, sequence, () => Model.HasSeenFtue = false)
            .DoNotAwait(Log<SoloChallengeUIManager>.Instance);
        return dialog;
    }

    /// <summary>Once in each sequence whose bag holds other tiles than usual.</summary>
    public bool ShouldShowNewTilebagDialog() =>
        _experiments.IsOn(ExvoOptimizations.SoloSeriesTilebag, "tile_bag_feature_enabled")
        && SequenceOnBoard?.SequenceChallengeModel is { TileBags.Count: > 0, HasShownNewTilebagDialog: false };

    public DialogController? ShowNewTilebagDialog()
    {
        if (SequenceOnBoard is not { } sequence)
            return null;
        sequence.SequenceChallengeModel.HasShownNewTilebagDialog = true;
        _challenges.SaveChallenges();
        var dialog = ShowOnBoard<SoloChallengeNewTilebagDialogViewModel>(sequence);
        RepeatUnread(dialog, sequence, () => sequence.SequenceChallengeModel.HasShownNewTilebagDialog = false)
            .DoNotAwait(Log<SoloChallengeUIManager>.Instance);
        return dialog;
    }

    public SoloChallengeSequence? GetSequenceByMostRecentlyPlayed() =>
        _solo
            .GetActiveSoloChallengeSequences()
            .MaxBy(sequence => _solo.GetMostRecentGameForSequence(sequence)?.LastGameActionTimestamp ?? 0);

    public void ShowStreaksInfoDialog(SoloChallengeSequence sequence) =>
        _dialogs.SpawnDialogWithData<SoloChallengeStreakInfoDialogViewModel>(sequence);

    private ShownPopup? ShowFlashDialog()
    {
        if (NewFlashSequence is not { } sequence)
            return null;
        sequence.SequenceChallengeModel.HasShownChallengeAvailableIntro = true;
        _challenges.SaveChallenges();
        var dialog = _dialogs.SpawnDialogWithData<FlashSoloChallengeAvailableDialogViewModel>(sequence);
        RepeatUnread(dialog, sequence, Forget).DoNotAwait(Log<SoloChallengeUIManager>.Instance);
        return dialog is null ? null : new(dialog, () =>
            {
                Forget();
                _challenges.SaveChallenges();
            });

        void Forget() => sequence.SequenceChallengeModel.HasShownChallengeAvailableIntro = false;
    }
}
