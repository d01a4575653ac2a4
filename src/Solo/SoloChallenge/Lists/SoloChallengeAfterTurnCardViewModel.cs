/*
 * Offers the next solo opponent on a card after a turn. InitializeInternal derives both the
 * sequence and whether tickets are needed from the cell's type, and a press starts the next game
 * through the UI manager. Without a running sequence the card tracks nothing and does nothing.
 */
namespace Lexaloo.Solo;

/// <summary>While somebody else thinks, there is an opponent who answers at once.</summary>
public sealed class SoloChallengeAfterTurnCardViewModel : AfterTurnCardViewModel
{
    private SoloChallengeSequence? _sequence;

    public string SequenceId => $"{_sequence?.Id}";
    public string BotPicKey =>
        SoloChallengeThemeHelper.GetBotPicKeyForGoal(ModelRoot.SoloChallengeUIManager.GetGoalToPlay(_sequence)?.Goal);

    /// <summary>The button begins a game for tickets.</summary>
    public bool HasCost { get; private set; }

    /// <summary>
    /// Falls back to 0 when the manager knows no cost.
    /// </summary>
    public int Cost => ModelRoot.SoloChallengeUIManager.GetNextGoalWithChallengeEnergyCost(_sequence) ?? 0;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Data may be empty or of another kind; then there is no cell and therefore no sequence.
        var cell = data.FirstOrDefault() as AfterTurnCellModel;
        _sequence = cell is null ? null : FindSequence(cell);
        HasCost =
            cell?.CellType is AfterTurnCellType.SoloChallengePayEnergy or AfterTurnCellType.FlashSoloChallengePayEnergy;
        // Sequence and cost are set before the base class runs, so that it finds them ready.
        base.InitializeInternal(parent, data);
        if (_sequence is not null)
            SoloChallengeTaxonomy.TrackOffer("view", "atux", _sequence, $"{cell?.Index}");
        NotifyEverything();
    }

    protected override void Act(AfterTurnCellModel cell)
    {
        if (_sequence is null)
            return;
        SoloChallengeTaxonomy.TrackOffer("click", "atux", _sequence, $"{cell.Index}");
        Play(_sequence).DoNotAwait(Log<SoloChallengeAfterTurnCardViewModel>.Instance);
    }

    /// <summary>
    /// Both flash cell types lead to the flash sequence; any other type counts as a regular ladder.
    /// </summary>
    private static SoloChallengeSequence? FindSequence(AfterTurnCellModel cell) =>
        ModelRoot.SoloChallengeManager.GetEarliestActiveSequenceForType(
            cell.CellType is AfterTurnCellType.FlashSoloChallengePlay or AfterTurnCellType.FlashSoloChallengePayEnergy
                ? SoloChallengeSequenceType.Flash
                : SoloChallengeSequenceType.MiniLadder
        );

    private async Task Play(SoloChallengeSequence sequence)
    {
        // The dialog is told of the press only if a game came of it. When PlayNext returns null,
        // the player stays where he was.
        if (await ModelRoot.SoloChallengeUIManager.PlayNext(sequence, "atux") is not null)
            Dialog?.HandleAfterTurnCellCtaPress();
    }
}
