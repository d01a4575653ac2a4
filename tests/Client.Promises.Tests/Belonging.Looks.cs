using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.People;

namespace Lexaloo.Tests;

internal sealed partial record Belonging
{
    public static readonly Belonging TilePieces = new(
        "pieces of tile styles",
        static root => root.CustomTilesManager.Model.UserData.Values.Sum(static style => style.CollectionProgress),
        static (call, player) =>
            call.Data.Number($"select sum(pieces) from tile_styles where player = {player.Value}") ?? 0
    );

    public static readonly Belonging WornTiles = new(
        "worn tiles",
        static root => root.CustomTilesManager.EquippedTilesetId == LookDeeds.Style ? 1 : 0,
        static (call, player) =>
            call.Data.Number(
                $"select count(*) from worn_tiles where player = {player.Value} and style = {LookDeeds.Style}"
            ) ?? 0
    );

    public static readonly Belonging TilesInGames = new(
        "tiles in games",
        static root => root.GamesManager.AllGames.Count(static game => game.LocalPlayerTileset == LookDeeds.Style),
        static (call, player) =>
            call.Data.Number(
                $"select count(*) from worn_tiles_in_games where player = {player.Value} and style = {LookDeeds.Style}"
            ) ?? 0
    );

    /// <summary>To which the next pieces go. One is chosen for the player until he does.</summary>
    public static readonly Belonging NextStyle = new(
        "next tile style",
        static root => root.CustomTilesManager.GetFavorite("boxes") == LookDeeds.NextStyle ? 1 : 0,
        static (call, player) =>
            call.Data.Number(
                $"select count(*) from favourite_tiles where player = {player.Value} and style = {LookDeeds.NextStyle}"
            ) ?? 0
    );

    public static readonly Belonging Frame = new(
        "frame",
        static root => root.ProfileFramesManager.ProfileFrameId == LookDeeds.Frame ? 1 : 0,
        static (call, player) => Players.ProfileOf(call, player)?.ProfileFrameID == LookDeeds.Frame ? 1 : 0
    );
}
