namespace Lexaloo.Store;

/// <summary>Something new is the player's.</summary>
public sealed class RewardItemUnlockedViewModel : ViewModelBase
{
    private RewardItemUnlockData _item = new(null, "");

    public IAssetRef<object>? RewardImage => _item.Image;

    public string RewardName => _item.ItemName;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _item))
            base.InitializeInternal(parent, data);
    }
}
