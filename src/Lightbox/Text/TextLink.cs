namespace Lightbox;

/// <summary>A linked part of a text: its id, and which characters of the shown text it covers.</summary>
public readonly record struct TextLink(string Id, int Start, int End);
