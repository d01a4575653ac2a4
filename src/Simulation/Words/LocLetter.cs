namespace Lexaloo.Simulation.Words;

/// <summary>A letter of an alphabet; two letters are equal when their indexes are.</summary>
public sealed class LocLetter(PlayLetter letter, int ordinal) : IEquatable<LocLetter>
{
    // By SimulationType; the word wheel has no bag of its own.
    private readonly int[] _counts =
    [
        letter.CountClassic,
        letter.CountFast,
        0,
        letter.CountVadevIdeve,
        letter.CountLegendaryLadder,
    ];

    public string Text { get; } = letter.Text;
    public string Lowercase { get; } = letter.Lowercase;
    public int Index { get; } = letter.Index;

    /// <summary>The place in the order in which the bag is filled; 0 is the blank.</summary>
    public int LetterOrdinal { get; } = ordinal;

    public int Points { get; } = letter.Points;
    public bool IsBlankTile => LetterOrdinal == 0;

    /// <summary>The index as tiles, words and word graphs hold it.</summary>
    public byte WordIndex => (byte)Index;

    public int GetCount(SimulationType simulationType) => _counts[(int)simulationType];

    public bool IsSupported() => Index > 0;

    public bool Equals(LocLetter? other) => other is not null && Index == other.Index;

    public override bool Equals(object? obj) => Equals(obj as LocLetter);

    public override int GetHashCode() => Index;

    public static bool operator ==(LocLetter? left, LocLetter? right) =>
        left is null ? right is null : left.Equals(right);

    public static bool operator !=(LocLetter? left, LocLetter? right) => !(left == right);
}
