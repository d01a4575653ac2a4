namespace Lexaloo.Goals;

/// <summary>Thanks whoever has bought the gold pass, and leads to its prizes.</summary>
public sealed class RewardsPassPremiumConfirmViewModel : DialogViewModelBase
{
    private string _origin = "";

    /// <summary>The pass is that of the season before, which ended while it was on its way.</summary>
    public bool IsOver => Pass is { HasVipForCurrentSeason: false, LastRewardsPassChallenge.HasPass: true };

    public AssetRef<object>? Picture =>
        (IsOver ? Pass.LastRewardsPassChallenge!.Theme : Pass.Theme).GetPicture("icon_vip");

    public bool IsPlus { get; private set; }

    public int Level => Pass.CurrentRewardsPassDooberChallenge?.DisplayedLevel ?? 1;

    public int HoursToFreeMove => Pass.RppSoloChallengeDesperateBuyRechargeInMinutes / 60;

    public int PrizesCount => Pass.Claimables.Count;

    /// <summary>Whoever wanted a locked goal stays with it.</summary>
    public LocKey ButtonText => LocMain.Key(IsForGoal ? "dialog_got_it" : "season_pass_look");

    private bool IsForGoal => _origin == RewardsPassUIManager.GoalOrigin;

    private static RewardsPassManager Pass => ModelRoot.RewardsPassManager;

    public void ShowPrizes()
    {
        Close();
        if (!IsForGoal)
            ModelRoot.RewardsPassUIManager.ShowPrizes();
    }

    public override void WillClose()
    {
        base.WillClose();
        if (IsForGoal)
            GameEventBus.Instance.Dispatch(RewardsPassUnlockPremiumCellEvent.Instance);
    }

    /// <param name="data">Whether it is the larger pass, and where the player was offered it.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        IsPlus = data is [true, ..];
        _origin = data.ElementAtOrDefault(1) as string ?? "";
        base.InitializeInternal(parent, data);
        RewardsPassTaxonomy.TrackDialogViewed("purchase_premium_success", _origin);
        if (IsPlus)
        {
            RewardsPassTaxonomy.TrackPostPurchaseUnlockInformation("solo_desperatebuy");
            RewardsPassTaxonomy.TrackPostPurchaseUnlockInformation("tier_skip");
        }
        NotifyEverything();
    }
}
