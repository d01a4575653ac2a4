using System.Numerics;

namespace Lexaloo.Board;

/// <summary>The colours in which a player's tiles are drawn on the board.</summary>
public sealed record GameboardTileset
{
    public const string DefaultId = "default";

    public static readonly GameboardTileset Default = new();

    public string TilesetId { get; init; } = DefaultId;

    public Color DarkColor { get; init; } = new(0xE3, 0xA9, 0x4A);
    public Color MidColor { get; init; } = new(0xFD, 0xE2, 0xAB);
    public Color LightColor { get; init; } = new(0xFF, 0xF6, 0xE2);

    /// <summary>Of letters and points.</summary>
    public Color TextColor { get; init; } = new(0x46, 0x1F, 0x13);

    /// <summary>Which greys of the tiles' pieces take which colour.</summary>
    public Vector4 GrayscaleRange { get; init; } = new(0.78f, 0.87f, 0.93f, 1);

    /// <summary>Lies over the tiles.</summary>
    public Texture? MeldPattern { get; init; }
}
