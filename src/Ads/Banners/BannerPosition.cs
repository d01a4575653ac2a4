namespace Brisko.Ads.Engine;

public enum BannerPosition
{
    Bottom,
    Top,
    Middle,
    TopLeft,
    TopRight,
    BottomLeft,
    BottomRight,

    /// <summary>It lies at a point.</summary>
    Unset,
}
