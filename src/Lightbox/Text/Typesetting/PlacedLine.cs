/*
 * Carries a line's place in its box; the next line starts at Bottom.
 */
namespace Lightbox.Typesetting;

internal sealed record PlacedLine(Line Line, float X, float Top, float Width, float Height, PlacedPiece[] Pieces)
{
    public float Bottom => Top + Height;
}
