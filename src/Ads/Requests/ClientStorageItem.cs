namespace Brisko.Ads.Engine;

/// <param name="ExpiryDate">Counts no more after it.</param>
public sealed record ClientStorageItem(object? Value, DateTime ExpiryDate);
