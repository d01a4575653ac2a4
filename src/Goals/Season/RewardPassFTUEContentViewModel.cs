namespace Lexaloo.Goals;

/// <summary>A page that says how a season works, with its pictures.</summary>
public sealed class RewardPassFTUEContentViewModel : FTUEContentViewModel
{
    public AssetRef<object>? Picture => ModelRoot.RewardsPassManager.Theme.GetPicture("icon");

    public AssetRef<object>? PassPicture => ModelRoot.RewardsPassManager.Theme.GetPicture("icon_vip");
}
