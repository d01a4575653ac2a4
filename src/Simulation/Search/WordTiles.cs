namespace Lexaloo.Simulation.Search;

/// <summary>For each letter of a word the rack's tile that makes it, four bits each.</summary>
internal readonly record struct WordTiles(ulong Bits)
{
    public const int MaxLetters = 16;
    public const int OnBoard = 15;

    public static WordTiles Of(ReadOnlySpan<byte> tiles)
    {
        var bits = 0ul;
        for (var i = tiles.Length - 1; i >= 0; i--)
            bits = (bits << 4) | tiles[i];
        return new WordTiles(bits);
    }

    public int this[int letter] => (int)(Bits >> (4 * letter)) & 15;

    /// <returns>How many of the word's letters lie on the board with this move.</returns>
    public int CountOfRack(int letters)
    {
        var count = 0;
        for (var letter = 0; letter < letters; letter++)
            if (this[letter] != OnBoard)
                count++;
        return count;
    }

    public WordTiles Exchange(int one, int other)
    {
        var difference = (ulong)(this[one] ^ this[other]);
        return new WordTiles(Bits ^ (difference << (4 * one)) ^ (difference << (4 * other)));
    }
}
