using Brisko.Core.Util;

namespace Brisko.Ads.Engine;

/// <summary>One time that an ad is to be shown.</summary>
internal sealed class AdShow(string surfaceName)
{
    public string SurfaceName => surfaceName;

    public long AttemptedAt { get; } = TimeUtil.Clock.GetTimestamp();

    public long DisplayedAt { get; set; }

    public LoadedAd? Ad { get; set; }

    public IAdContainer? Container { get; set; }

    /// <summary>Whether the player really leaves.</summary>
    public IDisposable? Question { get; set; }

    public bool HasCredit { get; set; }
}
