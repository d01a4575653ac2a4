namespace Lexaloo.Store;

/// <summary>Shows a box that was won, and stays closed.</summary>
public sealed class RewardContentGrantingModel(ProtoRewardDialogContent? content) : RewardContentModelBase(content)
{
    public string? MysteryBoxAssetName { get; init; }
}
