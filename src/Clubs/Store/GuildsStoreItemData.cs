namespace Lexaloo.Clubs;

/// <summary>An offer of the clubs' store.</summary>
/// <param name="League">From which on it is sold.</param>
public sealed record GuildsStoreItemData(string ItemKey, string League, GuildsStoreScreenCoinProductItemData ItemData);
