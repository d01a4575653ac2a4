namespace Brisko.Ads.Engine;

/// <summary>For whom ads run, and in what.</summary>
/// <param name="AppId">By which the ad server knows the app.</param>
/// <param name="ExvoAttributes">What experiments with ads may go by, such as the app's name.</param>
public sealed record DravContext(
    string AppId,
    string AppVersion,
    UserContext UserContext,
    IReadOnlyDictionary<string, string> ExvoAttributes
);
