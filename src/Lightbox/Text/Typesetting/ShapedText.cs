namespace Lightbox.Typesetting;

/// <summary>A whole text in a font, at no particular size.</summary>
internal sealed record ShapedText(string Text, TextLink[] Links, Paragraph[] Paragraphs, FontFace Face);
