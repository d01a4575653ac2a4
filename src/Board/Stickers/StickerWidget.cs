using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>The sticker of a word on the board.</summary>
/// <param name="Coord">The word's last square.</param>
public readonly record struct StickerWidget(bool Visible, Coord Coord, string StickerIdentifier, bool FromOpponent)
{
    public static StickerWidget None { get; } = new(false, default, "", false);
}
