namespace Lexaloo.Events;

/// <summary>In front of the tower: what waits at the top, and what a climb costs.</summary>
public sealed class DedidAdozavPaidEntryDialogViewModel : DialogViewModelBase
{
    private bool _isEntering;

    public long TimeLeft => Tower.ChallengeModel?.TimeLeftSeconds ?? 0;

    public int PaidEntryCost => Tower.UserGoalData?.PaidEntryCost ?? 0;

    public IReadOnlyList<DedidAdozavRewardWithQuantity> GrandPrizeRewards =>
        Tower.UserGoalData?.GrandPrizePreview ?? [];

    public string PlayKey => PaidEntryCost > 0 ? "tower_enter_paid" : "tower_enter";

    public bool ButtonsEnabled => !_isEntering;

    private static DedidAdozavManager Tower => ModelRoot.DedidAdozavManager;

    public void OnPlayNowPressed()
    {
        if (_isEntering || !ModelRoot.DedidAdozavUIManager.CanPay(PaidEntryCost))
            return;
        _isEntering = true;
        Enter().DoNotAwait(Log<DedidAdozavPaidEntryDialogViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    private async Task Enter()
    {
        NotifyPropertyChanged(nameof(ButtonsEnabled));
        ModelRoot.SoundSystem.OnAudioEvent("dedidAdozavPayToPlayChoose");
        try
        {
            if (await Tower.PaidEntry() is null)
            {
                ModelRoot.DedidAdozavUIManager.ShowError();
                return;
            }
            Close();
            ModelRoot.DedidAdozavUIManager.AttemptToEnterDedidAdozav();
        }
        finally
        {
            _isEntering = false;
            NotifyEverything();
        }
    }
}
