namespace Brisko.Payments.IAP.Impl;

/// <summary>What was sold when the app was made.</summary>
/// <param name="Text">None when the app ships without.</param>
public sealed record InitialCatalog(string? Text);
