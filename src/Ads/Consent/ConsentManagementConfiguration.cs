namespace Brisko.Ads.Engine;

/// <summary>Who asks players for their consent, as the ad server says it.</summary>
/// <param name="Vendor">The platform that asks; empty for none.</param>
/// <param name="ControllerId">By which the platform knows what the player has said before; empty if he hasn't.</param>
/// <param name="LastUpdated">When that was, in milliseconds.</param>
/// <param name="DpsMappings">The partners, by the names that the platform has for them.</param>
public sealed record ConsentManagementConfiguration(
    string Vendor,
    bool Enabled,
    bool ShouldReprompt,
    string SettingsId,
    string ControllerId,
    long? LastUpdated,
    IReadOnlyDictionary<string, string> DpsMappings
);
