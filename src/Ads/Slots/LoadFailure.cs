namespace Brisko.Ads.Engine;

/// <summary>Why there is no ad.</summary>
public sealed record LoadFailure(FailedLoadAdCauses Cause, string Message);
