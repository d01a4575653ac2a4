namespace Lexaloo.Simulation.Words;

/// <summary>What a letter byte of a word graph looks like.</summary>
public readonly record struct GlyphData(byte UtfIndex, char Uppercase, char Lowercase);
