namespace Brisko.Payments.IAP.Impl;

/// <summary>A card that the player has paid with before.</summary>
public sealed record WebStoreCardInfo(string Id, string Brand, string CardNumber);
