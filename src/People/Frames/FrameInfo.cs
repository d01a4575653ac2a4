using Lexaloo.Common.Customisation;

namespace Lexaloo.People;

/// <summary>A frame for the player's picture, and whether he has it.</summary>
/// <param name="Product">None for the empty frame, which everybody has.</param>
/// <param name="Section">Where the player looks for it.</param>
public sealed record FrameInfo(CoinProductModel? Product, CustomizationSection Section)
{
    public string FrameId => Product?.ProductIdentifier ?? ProfileFramesManager.NoFrame;

    public AssetRef<object>? FrameImage => Product?.ClientDefinition?.IconRef;

    public string FrameName => LocMain.Text(FrameId);

    /// <summary>Where it comes from, in a few words.</summary>
    public string Origin => LocMain.Text($"{FrameId}_description");

    public string FeatureSource => Product?.FeatureSource ?? "";

    public bool IsOwned => Section == CustomizationSection.Owned;

    public bool HasBeenSeen => Product?.HasBeenSeen(Section) != false;
}
