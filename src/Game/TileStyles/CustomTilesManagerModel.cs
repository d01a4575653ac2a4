namespace Lexaloo.Game;

public sealed class CustomTilesManagerModel
{
    /// <summary>All styles there are.</summary>
    public Dictionary<string, CustomTileModel> StaticData { get; } = [];

    public Dictionary<string, CustomTileUserDataModel> UserData { get; } = [];

    public CustomTileInventoryModel InventoryModel { get; set; } = new();

    public bool HasSeenCustomTileBadgeFtue { get; set; }

    /// <summary>What the player put on and the back end hasn't judged yet, by game; 0 stands for all games.</summary>
    public Dictionary<long, TileWish> Wishes { get; } = [];

    /// <summary>Whether the player wants to see styles, until the back end knows it.</summary>
    public bool? DisplayWish { get; set; }
}
