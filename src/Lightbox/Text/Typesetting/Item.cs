using HarfBuzzSharp;

namespace Lightbox.Typesetting;

/// <summary>Neighbouring characters that one font draws in one go.</summary>
/// <param name="Picture">The picture that stands for the characters in place of glyphs.</param>
internal readonly record struct Item(
    int Start,
    int End,
    byte Level,
    TextStyle Style,
    FontFace Face,
    Script Script,
    Texture? Picture = null
)
{
    /// <summary>Both as one, where they go together; the common script goes with every other.</summary>
    public Item? TryJoin(Item next)
    {
        if (Level != next.Level || Style != next.Style || Face != next.Face)
            return null;
        if (Picture is not null || next.Picture is not null)
            return null;
        if (Script == Script.Common)
            return next with { Start = Start };
        return next.Script == Script.Common || next.Script == Script ? this with { End = next.End } : null;
    }
}
