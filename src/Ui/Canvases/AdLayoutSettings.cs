/*
 * Holds five switches, of which the phone banner alone starts out on; the class has no logic of
 * its own, so whoever reads them decides what follows.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Says where a screen leaves room for ads.</summary>
public sealed class AdLayoutSettings : Component
{
    [Set]
    public bool AllowsBannerAdsOnPhone { get; set; } = true;

    [Set]
    public bool AllowsBannerAdsOnTabletInPortrait { get; set; }

    [Set]
    public bool AllowsBannerAdsOnIPadInPortrait { get; set; }

    [Set]
    public bool AllowsCornerBannerAdsOnIPadInLandscape { get; set; }

    [Set]
    public bool AllowsDynamicAdPlacementAds { get; set; }
}
