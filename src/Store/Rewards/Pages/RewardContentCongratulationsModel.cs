namespace Lexaloo.Store;

/// <summary>Boxes open, while their contents are on the way.</summary>
public sealed class RewardContentCongratulationsModel(ProtoRewardDialogContent? content)
    : RewardContentModelBase(content)
{
    public IReadOnlyList<string> MysteryBoxAssetNames { get; init; } = [];

    /// <summary>Ends when it is known what was in them, or that it isn't.</summary>
    public Task LoadingTask { get; init; } = Task.CompletedTask;

    /// <summary>The address of a picture that stands above the boxes in place of a text.</summary>
    public string? BrandImage { get; init; }
}
