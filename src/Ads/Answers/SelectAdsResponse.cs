namespace Brisko.Ads.Engine;

/// <param name="RequestId">With which the request was sent.</param>
/// <param name="ResponseDictionary">None when the answer was no object.</param>
public sealed record SelectAdsResponse(string RequestId, Dictionary<string, object?>? ResponseDictionary);
