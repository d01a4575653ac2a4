namespace Brisko.Ads.Engine;

/// <summary>Tells the ad server what becomes of its ads.</summary>
public interface IReportService
{
    /// <param name="shouldFlush">It doesn't wait for others.</param>
    void Report(ReportEvent reportEvent, bool shouldFlush = false);

    /// <summary>Tells those who count how often an ad is seen.</summary>
    void PingTrackingUrls(LineItem item);
}
