namespace Lexaloo.Simulation.Words;

/// <summary>The head of a word graph's own alphabet.</summary>
public sealed record AlphabetHeader
{
    public uint DataVersion { get; init; }
    public uint AlphabetVersion { get; init; }

    /// <summary>The language name, two letters.</summary>
    public string LanguageId { get; init; } = "";

    public byte LetterCount { get; init; }
    public byte BytesPerLetter { get; init; }
    public uint Flags { get; init; }

    public override string ToString() =>
        $"dataVer: {DataVersion}, alphabetVer: {AlphabetVersion}, languageID: {LanguageId}, LetterCount: {LetterCount}, bytesPerLetter: {BytesPerLetter}, flags: {Flags}";
}
