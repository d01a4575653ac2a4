namespace Lexaloo.Solo;

/// <summary>While somebody else thinks, there is an opponent who answers at once.</summary>
public sealed class SoloChallengeAfterTurnCardViewModel : AfterTurnCardViewModel
{
    private SoloChallengeSequence? _sequence;

    public string SequenceId => $"{_sequence?.Id}";
    public string BotPicKey =>
        SoloChallengeThemeHelper.GetBotPicKeyForGoal(
            ModelRoot.SoloChallengeUIManager.GetNextGoalWithChallengeToSurface(_sequence)?.Goal
        );

    /// <summary>In tickets. A game that runs is paid for.</summary>
    public int Cost => _sequence is null ? 0 : ModelRoot.SoloChallengeUIManager.GetCostOfNextGame(_sequence);

    public bool HasCost => Cost > 0;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _sequence = (data is [AfterTurnCellModel cell, ..]) ? FindSequence(cell) : null;
        base.InitializeInternal(parent, data);
        if (_sequence is not null)
            SoloChallengeTaxonomy.TrackOffer("view", "atux", _sequence, $"{(data[0] as AfterTurnCellModel)?.Index}");
        NotifyEverything();
    }

    protected override void Act(AfterTurnCellModel cell)
    {
        if (_sequence is null)
            return;
        SoloChallengeTaxonomy.TrackOffer("click", "atux", _sequence, $"{cell.Index}");
        Play(_sequence).DoNotAwait(Log<SoloChallengeAfterTurnCardViewModel>.Instance);
    }

    private static SoloChallengeSequence? FindSequence(AfterTurnCellModel cell) =>
        ModelRoot.SoloChallengeManager.GetEarliestActiveSequenceForType(
            cell.CellType is AfterTurnCellType.FlashSoloChallengePlay or AfterTurnCellType.FlashSoloChallengePayEnergy
                ? SoloChallengeSequenceType.Flash
                : SoloChallengeSequenceType.MiniLadder
        );

    private async Task Play(SoloChallengeSequence sequence)
    {
        if (await ModelRoot.SoloChallengeUIManager.PlayNext(sequence, "atux") is not null)
            Dialog?.HandleAfterTurnCellCtaPress();
    }
}
