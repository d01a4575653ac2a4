namespace Brisko.Ads.Engine;

/// <param name="Text">None when the request has failed.</param>
/// <param name="Error">Why it has.</param>
/// <param name="Status">0 when the server was silent.</param>
public sealed record AdServerAnswer(string? Text, string Error, int Status);
