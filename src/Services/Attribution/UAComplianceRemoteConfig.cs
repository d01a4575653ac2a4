namespace Brisko.Metrics.UserAcquisition;

/// <param name="EnableCMPConsent">Whether the network has to be told what the player agreed to.</param>
/// <param name="IsGdprUser">Whether the player lives where he has to agree first.</param>
public sealed record UAComplianceRemoteConfig(bool EnableCMPConsent, bool IsGdprUser);
