namespace Lexaloo.Clubs;

public sealed class GuildsLeagueTierRewardCellViewModel : ViewModelBase
{
    private string _tier = "";

    public AssetRef<object>? Badge => GuildsLeaderboardUtils.GetTierAsset(_tier);

    public bool IsCurrentTier => _tier == ModelRoot.GuildsLeaderboardManager.CurrentTier;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _tier = (string)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
