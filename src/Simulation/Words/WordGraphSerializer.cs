/*
 * Converts between a word graph file and the pair of WordGraph and Alphabet. Reading goes from the
 * outside in: length, checksum, alphabet, nodes, and last a check that the two parts agree, so
 * each step can rely on the bounds proved before it. Writing fills in the checksum at the very
 * end, because it covers everything from the offset of the nodes onwards.
 */
using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace Lexaloo.Simulation.Words;

/// <summary>
/// Reads and writes word graph files, big-endian throughout: mark, checksum, offset of the nodes, alphabet header,
/// letter records, then a word that nobody reads and the nodes.
/// </summary>
public static class WordGraphSerializer
{
    private const int ChecksummedFrom = 8;
    private const int LetterRecordsOffset = 32;

    // Files of other writers have no mark, and their second word means nothing.
    private const uint ChecksumMark = 0x4C584347;

    /// <exception cref="InvalidDataException">The file is truncated, altered or no word graph.</exception>
    public static void DeserializeWordGraphBinary(
        ReadOnlySpan<byte> file,
        out WordGraph wordGraph,
        out Alphabet alphabet
    )
    {
        // Must come first: the reads at fixed offsets below, and those in DeserializeAlphabet,
        // rely on these 32 bytes.
        if (file.Length < LetterRecordsOffset)
            throw new InvalidDataException("The word graph is cut off in its header.");
        if (ReadUInt32(file, 0) == ChecksumMark && ReadUInt32(file, 4) != Checksum(file[ChecksummedFrom..]))
            throw new InvalidDataException("The word graph's checksum is wrong: the file was cut off or altered.");

        alphabet = DeserializeAlphabet(file);
        // The stored offset points at the unread word, and the nodes follow 4 bytes later. The sum
        // is a long so that a huge offset can't wrap round and pass the check; after it, the cast
        // to int is safe to make.
        var nodes = (long)ReadUInt32(file, 8) + 4;
        if (nodes > file.Length)
            throw new InvalidDataException("The word graph is cut off in its nodes.");
        wordGraph = new WordGraph(file[(int)nodes..]);
        CheckLetters(wordGraph, alphabet);
    }

    public static byte[] SerializeWordGraphBinary(WordGraph wordGraph, Alphabet alphabet)
    {
        var header = alphabet.Header;
        // With 27 letters of 8 bytes each this is 32 + 216 = 248, so the nodes themselves start at
        // 252.
        var nodes = LetterRecordsOffset + header.LetterCount * header.BytesPerLetter;
        var file = new byte[nodes + 4 + wordGraph.Nodes.Length * GraphNode.SizeInBytes];
        WriteUInt32(file, 8, (uint)nodes);
        WriteUInt32(file, 12, header.DataVersion);
        WriteUInt32(file, 16, header.AlphabetVersion);
        // The id has to fit in two bytes of UTF-8; a longer one throws.
        Encoding.UTF8.GetBytes(header.LanguageId, file.AsSpan(20, 2));
        file[24] = header.LetterCount;
        file[25] = header.BytesPerLetter;
        WriteUInt32(file, 26, header.Flags);

        var record = file.AsSpan(LetterRecordsOffset);
        foreach (var glyph in alphabet.Glyphs)
        {
            var length = Encoding.UTF8.GetBytes([glyph.Uppercase], record[1..]);
            record[0] = (byte)length;
            // Both forms share one length byte, so a lower case form that needs more bytes than
            // the upper case one throws here.
            Encoding.UTF8.GetBytes([glyph.Lowercase], record.Slice(1 + length, length));
            // The letter byte sits at the record's end, where DecodeLetter looks for it however
            // long the forms are.
            record[header.BytesPerLetter - 1] = glyph.UtfIndex;
            record = record[header.BytesPerLetter..];
        }

        for (var node = 0; node < wordGraph.Nodes.Length; node++)
            WriteUInt32(file, nodes + 4 + node * GraphNode.SizeInBytes, wordGraph.Nodes[node].Bits);
        // Mark and checksum lie before the checksummed range, so writing them doesn't alter the
        // sum.
        WriteUInt32(file, 0, ChecksumMark);
        WriteUInt32(file, 4, Checksum(file.AsSpan(ChecksummedFrom)));
        return file;
    }

    private static Alphabet DeserializeAlphabet(ReadOnlySpan<byte> file)
    {
        var header = new AlphabetHeader
        {
            DataVersion = ReadUInt32(file, 12),
            AlphabetVersion = ReadUInt32(file, 16),
            LanguageId = Encoding.UTF8.GetString(file.Slice(20, 2)),
            LetterCount = file[24],
            BytesPerLetter = file[25],
            Flags = ReadUInt32(file, 26),
        };
        var records = file[LetterRecordsOffset..];
        // Also keeps the slices below within the file. A record size of 0 passes here but is
        // refused by DecodeLetter.
        if (records.Length < header.LetterCount * header.BytesPerLetter)
            throw new InvalidDataException("The word graph is cut off in its alphabet.");

        var glyphs = new GlyphData[header.LetterCount];
        for (var i = 0; i < glyphs.Length; i++)
            glyphs[i] = DecodeLetter(records.Slice(i * header.BytesPerLetter, header.BytesPerLetter));
        return new Alphabet(header, glyphs);
    }

    private static void CheckLetters(WordGraph graph, Alphabet alphabet)
    {
        var isKnown = new bool[byte.MaxValue + 1];
        foreach (var glyph in alphabet.Glyphs)
            isKnown[glyph.UtfIndex] = true;
        // Skips the root, which stands for no letter. Afterwards each letter byte in the graph has
        // a glyph in the alphabet.
        foreach (var node in graph.Nodes[1..])
            if (!isKnown[node.Letter])
                throw new InvalidDataException($"The word graph's alphabet lacks its letter {node.Letter}.");
    }

    // The forms' length, upper case, lower case, filler, letter byte.
    private static GlyphData DecodeLetter(ReadOnlySpan<byte> record)
    {
        // The last byte must lie behind both forms. For É and é, two bytes each in UTF-8, 1 + 2 *
        // 2 = 5, so the record needs at least 6 bytes.
        if (record.Length < 4 || record[0] == 0 || 1 + 2 * record[0] >= record.Length)
            throw new InvalidDataException("The word graph's alphabet has a letter that doesn't fit its record.");
        var length = record[0];
        return new GlyphData(
            record[^1],
            Encoding.UTF8.GetString(record.Slice(1, length))[0],
            Encoding.UTF8.GetString(record.Slice(1 + length, length))[0]
        );
    }

    private static uint Checksum(ReadOnlySpan<byte> bytes)
    {
        // CRC-32C starting from all ones, but without the customary inversion at the end, so
        // common tools show the complement of this value.
        var checksum = uint.MaxValue;
        // Eight bytes at a time, read as little-endian on every machine, give the same sum as
        // single bytes would. 20 bytes take two such steps and four single ones.
        for (; bytes.Length >= sizeof(ulong); bytes = bytes[sizeof(ulong)..])
            checksum = BitOperations.Crc32C(checksum, BinaryPrimitives.ReadUInt64LittleEndian(bytes));
        foreach (var rest in bytes)
            checksum = BitOperations.Crc32C(checksum, rest);
        return checksum;
    }

    private static uint ReadUInt32(ReadOnlySpan<byte> file, int offset) =>
        BinaryPrimitives.ReadUInt32BigEndian(file[offset..]);

    private static void WriteUInt32(Span<byte> file, int offset, uint value) =>
        BinaryPrimitives.WriteUInt32BigEndian(file[offset..], value);
}
