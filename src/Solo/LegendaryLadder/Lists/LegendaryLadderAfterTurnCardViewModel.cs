namespace Lexaloo.Solo;

/// <summary>While somebody else thinks, the next opponent on the ladder answers at once.</summary>
public sealed class LegendaryLadderAfterTurnCardViewModel : AfterTurnCardViewModel
{
    public static string BotPicKey =>
        LegendaryLadderThemeHelper.GetBotPicKeyForGoal(ModelRoot.LegendaryLadderManager.GetGoalIndex());

    public static bool BeginsRun => ModelRoot.LegendaryLadderUIManager.BeginsRunOnceIntroduced;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    protected override void Act(AfterTurnCellModel cell) =>
        Play().DoNotAwait(Log<LegendaryLadderAfterTurnCardViewModel>.Instance);

    private async Task Play()
    {
        if (await ModelRoot.LegendaryLadderUIManager.PlayOnceIntroduced(LegendaryLadderCreateGameSource.ATUX))
            Dialog?.HandleAfterTurnCellCtaPress();
    }
}
