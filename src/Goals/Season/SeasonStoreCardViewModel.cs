using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>The gold pass in the store. A tap says what it brings.</summary>
public sealed class SeasonStoreCardViewModel : ViewModelBase
{
    public AssetRef<object>? Picture => ModelRoot.RewardsPassManager.Theme.GetPicture("image_store_bundle");

    public long TimeLeft => ModelRoot.RewardsPassManager.TimeLeftInCurrentSeason;

    public string Price => ModelRoot.RewardsPassManager.VipPackage?.LocalizedCost ?? "";

    /// <summary>Whoever has bought it finds it where he did.</summary>
    public bool IsOwned => ModelRoot.RewardsPassManager.HasVipForCurrentSeason;

    public LocKey Line => LocMain.Key(IsOwned ? "store_yours" : "season_pass_offer");

    public void OnPress()
    {
        if (IsOwned)
            ModelRoot.RewardsPassUIManager.ShowPrizes();
        else
            ModelRoot.RewardsPassUIManager.ShowVIPUnlockDialog("store_offer_cell");
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        StoreSectionContainerViewModel.CountView(
            Object,
            StoreSectionType.SeasonPass,
            ModelRoot.RewardsPassManager.VipPackage?.PackageIdentifier ?? ""
        );
        NotifyEverything();
    }
}
