using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>Something that players can own. The text with its id names it, and the one with "_description" explains it.</summary>
internal sealed class Product
{
    public string Id { get; set; } = "";

    public CoinProductType Type { get; set; }

    /// <summary>The feature through which it is earned or sold, as "achievements".</summary>
    public string? Source { get; set; }

    /// <summary>Without it nobody can win the product, and so nobody is asked to.</summary>
    [Switch]
    public string? Switch { get; set; }

    /// <summary>Nobody sees a product without one.</summary>
    [Address(AddressKind.Picture)]
    public string? Icon { get; set; }

    /// <summary>Where it is won.</summary>
    [Address(AddressKind.Picture)]
    public string? RewardIcon { get; set; }

    /// <summary>As a part of something larger.</summary>
    [Address(AddressKind.Picture)]
    public string? BundleIcon { get; set; }

    /// <summary>In the bar that shows what the player has.</summary>
    [Address(AddressKind.Picture)]
    public string? BarIcon { get; set; }
}
