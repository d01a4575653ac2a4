using System.Numerics;

namespace Lexaloo.Board;

/// <summary>The colours in which a player's tiles are drawn on the board.</summary>
public sealed record GameboardTileset
{
    public static readonly GameboardTileset Default = new();

    public string TilesetId { get; init; } = CustomTilesManager.DefaultTilesetId;

    public Color DarkColor { get; init; } = new(0xE3, 0xA9, 0x4A);
    public Color MidColor { get; init; } = new(0xFD, 0xE2, 0xAB);
    public Color LightColor { get; init; } = new(0xFF, 0xF6, 0xE2);

    /// <summary>Of letters and points, whatever colour they have on the rack.</summary>
    public Color TextColor => new(0x46, 0x1F, 0x13);

    /// <summary>Which greys of the tiles' pieces take which colour.</summary>
    public Vector4 GrayscaleRange { get; init; } = new(0.78f, 0.87f, 0.93f, 1);

    /// <summary>Lies over the tiles.</summary>
    public Texture? MeldPattern { get; init; }

    /// <summary>Without the pattern, which has to be loaded.</summary>
    public static GameboardTileset Of(CustomTileModel style)
    {
        var tileset = Default with { TilesetId = style.TilesetId };
        if (style.TileColors is [var dark, var middle, var light])
            tileset = tileset with
            {
                DarkColor = ToColor(dark, Default.DarkColor),
                MidColor = ToColor(middle, Default.MidColor),
                LightColor = ToColor(light, Default.LightColor),
            };
        return style.TileColorIntervals is [var low, var mid, var high]
            ? tileset with
            {
                GrayscaleRange = new(low, mid, high, 1),
            }
            : tileset;
    }

    private static Color ToColor(string text, Color otherwise) =>
        Color.TryParse(text, null, out var color) ? color : otherwise;
}
