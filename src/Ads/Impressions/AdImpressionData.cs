namespace Brisko.Ads.Engine;

/// <summary>An ad that was seen, and what it has earned.</summary>
public sealed record AdImpressionData(AdImpressionDetails AdImpressionDetails, AdRevenueDetails AdRevenueDetails);
