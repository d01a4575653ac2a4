using Brisko.Plenk.Services.Common;

namespace Lexaloo.Events;

/// <summary>A card has ended the climb. The player can pay to go on, or loses what he has won.</summary>
public sealed class DedidAdozavDesperateBuyDialogViewModel
    : DialogViewModelBase,
        IBackButtonHandler,
        IEventSubscriber<DedidAdozavChallengeEndedEvent>
{
    /// <summary>None any more when the tower has closed.</summary>
    private DedidAdozavScreenViewModel? _screen;

    private DialogController? _question;
    private bool _isBusy;

    public int DesperateBuyCost => Tower.UserGoalData?.DesperateBuyCost ?? 0;

    public IReadOnlyList<DedidAdozavRewardWithQuantity> Rewards => Tower.UserGoalData?.Rewards ?? [];

    public bool CostsCoins => DesperateBuyCost > 0;

    public string QuestionKey =>
        !CostsCoins ? "tower_bust_free_body"
        : CoinsAtStake < DesperateBuyCost ? "tower_bust_dear_body"
        : "tower_bust_body";

    public bool ButtonsEnabled => !_isBusy;

    /// <summary>The last level on which no card would end the climb then.</summary>
    public int LevelProtectedUntil =>
        Tower.UserGoalData?.SafeUntil(Tower.UserGoalData.DesperateBuyProtectedLevels) ?? 0;

    public string ProtectionKey =>
        LevelProtectedUntil >= Tower.UserGoalData?.NumberOfLevels ? "tower_rescue_until_top" : "tower_rescue_until";

    private int CoinsAtStake =>
        Rewards
            .Where(static reward =>
                reward.Id is EconomyManager.MysteryBoxCoinProductId or EconomyManager.StoreCoinProductId
            )
            .Sum(static reward => reward.Quantity);

    private static DedidAdozavManager Tower => ModelRoot.DedidAdozavManager;

    /// <summary>Coins go only after a question, for the price grows with each floor.</summary>
    public void OnAcceptPressed()
    {
        if (!_isBusy)
            Accept().DoNotAwait(Log<DedidAdozavDesperateBuyDialogViewModel>.Instance);
    }

    public void OnDeclinePressed()
    {
        if (_isBusy)
            return;
        DedidAdozavTaxonomy.TrackPlayerIsAskedWhetherToGiveUp();
        _question = ModelRoot.DialogManager.SpawnStandardDialog(
            "DedidAdozavDesperateBuyConfirmationDialog",
            GiveUp,
            static () => DedidAdozavTaxonomy.TrackPlayerGivesUp(isSure: false)
        );
    }

    /// <summary>The tower behind it has nothing to offer until the player has answered.</summary>
    public bool OnBackButton()
    {
        OnDeclinePressed();
        return true;
    }

    /// <summary>Nobody can go on any more, and the tower behind it sees to the rest.</summary>
    public void OnEvent(DedidAdozavChallengeEndedEvent eventData)
    {
        _screen = null;
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _screen))
            return;
        base.InitializeInternal(parent, data);
        DedidAdozavTaxonomy.TrackPlayerViewsDesperateBuyDialog(DesperateBuyCost);
        Events.Add<DedidAdozavChallengeEndedEvent>(this);
        NotifyEverything();
    }

    /// <summary>Elsewhere the question would make no sense.</summary>
    protected override void OnDestroyed()
    {
        _question?.Close();
        base.OnDestroyed();
    }

    private async Task Accept()
    {
        if (!await ModelRoot.DedidAdozavUIManager.CanPayRescue() || _screen is null)
            return;
        if (Tower.IsOnItsWay || !CostsCoins)
            GoOn();
        else
            _question = ModelRoot.DialogManager.SpawnStandardDialog(
                "TowerPayDialog",
                GoOn,
                texts: [("desperateBuyCost", DesperateBuyCost)]
            );
    }

    private void GoOn()
    {
        var cost = DesperateBuyCost;
        Ask(ModelRoot.DedidAdozavUIManager.BuyRescue, screen =>
        {
            DedidAdozavTaxonomy.TrackPlayerBuysDesperateBuy(cost);
            screen.OnRescued();
        });
    }

    private void GiveUp()
    {
        DedidAdozavTaxonomy.TrackPlayerGivesUp(isSure: true);
        Ask(
            static async () =>
                await Tower.Complete(isBust: true) is not null || Tower.UserGoalData is { IsBust: false }
                    ? Verdict.Taken
                    : Verdict.Open,
            static screen => screen.OnGivenUp()
        );
    }

    /// <summary>Who has no connection leaves the tower, and finds this again when he comes back.</summary>
    private void Ask(Func<Task<Verdict>> request, Action<DedidAdozavScreenViewModel> then) =>
        AskAsync(request, then).DoNotAwait(Log<DedidAdozavDesperateBuyDialogViewModel>.Instance);

    private async Task AskAsync(Func<Task<Verdict>> request, Action<DedidAdozavScreenViewModel> then)
    {
        SetBusy(true);
        ModelRoot.SoundSystem.OnAudioEvent("dedidAdozavDesperateBuyChoose");
        var verdict = await request().WrapWithLoadingPage(ModelRoot.DialogManager);
        if (_screen is not { } screen)
            return;
        if (verdict == Verdict.Explained)
        {
            SetBusy(false);
            return;
        }
        Close();
        if (verdict == Verdict.Taken)
            then(screen);
        else
        {
            screen.Close();
            ModelRoot.DedidAdozavUIManager.ShowError();
        }
    }

    private void SetBusy(bool isBusy)
    {
        _isBusy = isBusy;
        NotifyPropertyChanged(nameof(ButtonsEnabled));
    }
}
