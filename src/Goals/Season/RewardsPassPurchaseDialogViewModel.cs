using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>What the gold pass brings, and what it costs.</summary>
public sealed class RewardsPassPurchaseDialogViewModel : DialogViewModelBase
{
    private string _origin = "";

    public AssetRef<object>? Picture => Pass.Theme.GetPicture("icon_vip");

    public long TimeLeft => Pass.TimeLeftInCurrentSeason;

    /// <summary>What the player would have at once.</summary>
    public int PrizesNow =>
        Pass.CurrentRewardsPassDooberChallenge is { } season
            ? season.RewardsPassChallengeRewards.Count(level => level.Level <= season.Level)
            : 0;

    /// <summary>The first of them, each kind once, without those that have a place of their own.</summary>
    public IEnumerable<RewardsPassRewardModel> Preview =>
        Pass
            .Rewards.Where(static reward =>
                reward.IsVip && !RewardsPassExclusiveRewardsContainerViewModel.IsExclusive(reward)
            )
            .DistinctBy(static reward => reward.FirstProductIdentifier)
            .Take(4);

    public TooltipData DetailsTooltipState { get; private set; } = TooltipData.Hide;

    /// <summary>All that it brings in a season, summed up.</summary>
    public IReadOnlyList<TooltipListData> Details =>
        [
            .. from reward in Pass.Rewards
            where reward.IsVip
            from line in reward.Package.PackageProducts
            group line by line.ProductIdentifier into lines
            let product = lines.First().Product
            select new TooltipListData(
                product.ClientDefinition is { IconAddress: var icon } ? new AssetRef<Sprite>(icon) : null,
                LocMain.Key("season_pass_line"),
                new Dictionary<string, object?>
                {
                    ["name"] = product.GetLocalizedProductName(),
                    ["count"] = lines.Sum(static line => line.Quantity),
                }
            ),
        ];

    public string Price => Pass.VipPackage?.LocalizedCost ?? "";

    public bool CanBuy => !Pass.HasVipForCurrentSeason;

    public bool HasExclusive => CanBuy && RewardsPassExclusiveRewardsContainerViewModel.HasAny;

    public bool IsQuiet => CanBuy && Pass.BringsQuiet;

    public bool CanBuyPlus => Pass.VipPlusPackage is not null;

    public string PlusPrice => Pass.VipPlusPackage?.LocalizedCost ?? "";

    public int PlusKeys => Pass.PlusKeys;

    public int PlusLevel => Pass.LevelWithPlusKeys;

    /// <summary>After so many hours the larger pass brings another move in solo games.</summary>
    public int HoursToFreeMove => Pass.RppSoloChallengeDesperateBuyRechargeInMinutes / 60;

    public LocKey PlusText => LocMain.Key(Pass.PlusKeysLeadOn ? "season_plus_body" : "season_plus_moves");

    public LocKey PlusButtonText => LocMain.Key(Pass.PlusKeysLeadOn ? "season_pass_plus" : "season_pass_buy");

    /// <summary>What is saved, as the experiment says it.</summary>
    public string PercentOff => CanBuy ? Pass.PercentOffText : "";

    public bool HasPercentOff => PercentOff.Length > 0;

    public LocKey Title => LocMain.Key(CanBuy ? "season_pass_title" : "lxo_vip_pass_plus");

    public bool IsBuying { get; private set; }

    /// <summary>The player has agreed to pay, and it wasn't sold.</summary>
    public bool HasFailed { get; private set; }

    private static RewardsPassManager Pass => ModelRoot.RewardsPassManager;

    public void OnRewardsDetailsPressed()
    {
        DetailsTooltipState = TooltipData.Show();
        NotifyPropertyChanged(nameof(DetailsTooltipState));
    }

    public void Buy() => Buy(isPlus: false);

    public void BuyPlus() => Buy(isPlus: true);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _origin))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(FollowSeason);
        RewardsPassTaxonomy.TrackPurchaseDialogViewed(_origin);
        Count(isView: true, isPlus: true);
        NotifyEverything();
    }

    /// <summary>The next season may begin while the store asks, and a pass may come though its answer was lost.</summary>
    private void FollowSeason()
    {
        // Whoever has just bought the pass reads of it until he is thanked.
        if (CanBuy || CanBuyPlus && !IsBuying)
            NotifyEverything();
        else if (!IsBuying)
            Close();
    }

    private void Buy(bool isPlus)
    {
        if (!IsBuying)
            BuyPass(isPlus).DoNotAwait(Log<RewardsPassPurchaseDialogViewModel>.Instance);
    }

    private async Task BuyPass(bool isPlus)
    {
        Count(isView: false, isPlus);
        IsBuying = true;
        var outcome = await ModelRoot.RewardsPassUIManager.BuyAndThank(_origin, isPlus);
        HasFailed = outcome == PurchaseOutcome.Failed;
        if (!this.IsAlive())
            return;
        IsBuying = false;
        if (outcome == PurchaseOutcome.Completed)
            Close();
        else
            FollowSeason();
    }

    private void Count(bool isView, bool isPlus)
    {
        if (!CanBuyPlus || Pass.CurrentRewardsPassDooberChallenge is not { } season)
            return;
        // Who has the gold pass buys the rest from the level as it is stored.
        var level = isView || CanBuy ? season.DisplayedLevel : season.Level;
        RewardsPassTaxonomy.TrackGeneralPurchaseDialog(
            isView,
            RewardsPassTaxonomy.PurchaseTypeOf(isPlus),
            level,
            PlusLevel
        );
    }
}
