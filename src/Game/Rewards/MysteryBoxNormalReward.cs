namespace Lexaloo.Game;

/// <summary>So many of a product, as they are shown to whoever got them.</summary>
public class MysteryBoxNormalReward(string productIdentifier)
{
    public string ProductIdentifier { get; } = productIdentifier;

    /// <summary>In seconds for what lasts a while.</summary>
    public int GrantedCount { get; set; }

    /// <summary>The address of its picture, where it isn't the product's own.</summary>
    public string? Icon { get; init; }
}
