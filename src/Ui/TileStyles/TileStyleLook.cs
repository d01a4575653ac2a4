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
}
