namespace Lexaloo.Goals;

/// <summary>Thanks whoever has bought the gold pass, and leads to its prizes.</summary>
public sealed class RewardsPassPremiumConfirmViewModel : DialogViewModelBase
{
    public AssetRef<object>? Picture => AssetRef.Of($"pictures/pass/{ModelRoot.RewardsPassManager.Theme}/icon_vip");

    public int PrizesCount => ModelRoot.RewardsPassManager.Claimables.Count;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
