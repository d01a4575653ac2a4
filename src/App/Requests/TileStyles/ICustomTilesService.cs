/*
 * Reads the tile styles and the player's data, and sets whether styles show, which one is worn and
 * which is a group's favorite.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.App;

public interface ICustomTilesService
{
    /// <summary>All tile styles there are.</summary>
    Task<ServiceClientResult<ProtoCustomTilesFetchStaticDataResponse>> FetchProtoStaticData();

    Task<ServiceClientResult<CustomTilesFetchCurrentUserDataResponse>> FetchUserData();

    Task<ServiceClientResult<EmptyResponse>> SetTilesDisplayToggle(bool active);

    Task<ServiceClientResult<Dictionary<string, JToken>>> SetActiveTileset(CustomTilesSetActiveTilesetParams wish);

    /// <summary>
    /// Both are strings, so a swap compiles; FavoriteTileStyle takes them the other way round.
    /// </summary>
    Task<ServiceClientResult<Dictionary<string, JToken>>> SetFavoriteTileset(string tilesetId, string rollGroup);
}
