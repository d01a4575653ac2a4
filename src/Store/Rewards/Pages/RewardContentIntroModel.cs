namespace Lexaloo.Store;

/// <summary>Says what the prize is for.</summary>
public sealed class RewardContentIntroModel(ProtoRewardDialogContent? content) : RewardContentModelBase(content)
{
    /// <summary>The address of a picture.</summary>
    public string? BrandImage { get; init; }
}
