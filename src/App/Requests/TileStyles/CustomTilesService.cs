/*
 * Fetches the tile styles and the player's own data about them, and puts the player's choices.
 * Each choice goes with a small record of the wish and a latestOf key that names what the wish is
 * about.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.App;

public sealed class CustomTilesService(IQSRService service) : HqxClient(service), ICustomTilesService
{
    public Task<ServiceClientResult<ProtoCustomTilesFetchStaticDataResponse>> FetchProtoStaticData() =>
        Get<ProtoCustomTilesFetchStaticDataResponse>("custom_tiles");

    public Task<ServiceClientResult<CustomTilesFetchCurrentUserDataResponse>> FetchUserData() =>
        Get<CustomTilesFetchCurrentUserDataResponse>("custom_tiles/user");

    /// <summary>
    /// The flag is sent as the text "True" or "False". There is a single switch, so its key is
    /// fixed.
    /// </summary>
    public Task<ServiceClientResult<EmptyResponse>> SetTilesDisplayToggle(bool active) =>
        Put<EmptyResponse>(
            "custom_tiles/toggle",
            new { display_toggle = active.ToString() },
            with: MustArrive(new TileStyleDisplay(active), latestOf: "display", isQuiet: true)
        );

    /// <summary>
    /// The key is the game's id, 12 giving "12", so wishes for different games stay apart.
    /// </summary>
    public Task<ServiceClientResult<Dictionary<string, JToken>>> SetActiveTileset(
        CustomTilesSetActiveTilesetParams wish
    ) =>
        Put<Dictionary<string, JToken>>(
            "custom_tiles/active",
            new { tileset_id = wish.TilesetId, game_id = wish.GameId },
            with: MustArrive(new WornTileStyle(wish.TilesetId, wish.GameId), latestOf: $"{wish.GameId}", isQuiet: true)
        );

    /// <summary>
    /// Keyed by group, as each group has its own favorite.
    /// </summary>
    public Task<ServiceClientResult<Dictionary<string, JToken>>> SetFavoriteTileset(
        string tilesetId,
        string rollGroup
    ) =>
        Put<Dictionary<string, JToken>>(
            "custom_tiles/favorite",
            new { tile_roll_group = rollGroup, tileset_id = tilesetId },
            with: MustArrive(new FavoriteTileStyle(rollGroup, tilesetId), latestOf: rollGroup, isQuiet: true)
        );
}
