namespace Brisko.Ads.Engine;

/// <summary>An ad that can be shown at once.</summary>
/// <param name="Slot">What the ad server said.</param>
/// <param name="IsPrecached">Nobody waited for it.</param>
public sealed record LoadedAd(
    AdSlot Slot,
    LineItem Item,
    ICreativeAdapter Creative,
    bool IsPrecached,
    DateTimeOffset LoadedAt
);
