namespace Lexaloo.Wire;

/// <summary>The document of the clubs' store: its offers by their keys.</summary>
public sealed class GuildsStoreScreenItemsConfigResponse : Dictionary<string, GuildsStoreScreenCoinProductItemData>;
