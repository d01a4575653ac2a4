namespace Brisko.Ads.Engine;

/// <param name="X">From the left, if the position is unset.</param>
/// <param name="Y">From the top, likewise.</param>
/// <param name="UseSafeAreaOnly">Keeps it off what covers the screen's edges.</param>
public sealed record BannerPlace(
    AdSize Size,
    BannerPosition Position,
    int X = 0,
    int Y = 0,
    bool UseSafeAreaOnly = false
);
