namespace Lexaloo.Store;

public sealed record RewardItemUnlockData(IAssetRef<object>? Image, string ItemName);
