using Lexaloo.App;

namespace Lexaloo.Game;

public sealed class CustomTilesManagerModel
{
    /// <summary>All styles there are.</summary>
    public Dictionary<string, CustomTileModel> StaticData { get; } = [];

    public Dictionary<string, CustomTileUserDataModel> UserData { get; } = [];

    public CustomTileInventoryModel InventoryModel { get; set; } = new();

    /// <summary>The player got pieces of them, and hasn't heard that they are complete.</summary>
    public HashSet<string> Untold { get; } = [];

    [Explained]
    public bool HasSeenCustomTileBadgeFtue { get; set; }

    /// <summary>What older versions have left to be told to the back end, by game; 0 stands for all games.</summary>
    public Dictionary<long, TileWish> Wishes { get; } = [];
}
