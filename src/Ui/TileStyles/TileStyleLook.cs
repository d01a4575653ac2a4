using Lexaloo.App;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>What a tile on a rack or in a list looks like.</summary>
/// <param name="Face">None for the game's own tiles.</param>
/// <param name="Letters">None for the brown of these.</param>
public readonly record struct TileStyleLook(IAssetRef<Sprite>? Face, Color? Letters)
{
    public static TileStyleLook Of(CustomTileModel? style) =>
        CustomTileExtensions.GetImageAssetId(style?.TilesetId) is { } face
            ? new(face, Color.TryParse(style!.TextColor, null, out var letters) ? letters : null)
            : default;

    /// <summary>The template of a tile that moves; it comes with the game.</summary>
    public static IAssetRef<SceneObject> GetDeluxeTileAssetRef(string tilesetId) =>
        new AssetRef<SceneObject>($"tiles/{tilesetId}");

    /// <returns>None where the style's tiles don't move, or the player wants them to lie still.</returns>
    public static IAssetRef<SceneObject>? GetDeluxeTileOnBoard(CustomTileModel? style, CustomTilesManager? tiles) =>
        style is not null
        && tiles is { IsDeluxeTilesGameboardVfxEnabled: true }
        && tiles.IsEligibleToShowDeluxeTileAs3D(style.TilesetId)
            ? GetDeluxeTileAssetRef(style.TilesetId)
            : null;
}
