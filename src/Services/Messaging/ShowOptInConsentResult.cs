namespace Brisko.Plenk.Services.Messaging;

/// <param name="ShowDoubleOptInDialog">Whether the player must also be told to confirm by e-mail.</param>
public sealed record ShowOptInConsentResult(bool ShowConsent, bool ShowDoubleOptInDialog);
