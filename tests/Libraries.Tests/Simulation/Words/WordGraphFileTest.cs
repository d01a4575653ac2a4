using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.Simulation.Words;

public class WordGraphFileTest
{
    private static readonly LocLanguage German = Dictionaries.Language(LocaleCode.DE);
    private static readonly byte[] File = WordGraphSerializer.SerializeWordGraphBinary(
        Dictionaries.Graph(German, "TÜR", "TÜREN", "ÖL"),
        Alphabet.Of(German)
    );

    [Fact]
    public void A_written_graph_reads_back_with_its_alphabet()
    {
        WordGraphSerializer.DeserializeWordGraphBinary(File, out var graph, out var alphabet);

        Assert.Equal(["TÜR", "TÜREN", "ÖL"], WordGraphUtils.GetAllWords(graph, alphabet, 15));
        Assert.Equal("de", alphabet.Header.LanguageId);
        Assert.Equal(Alphabet.Of(German).Glyphs, alphabet.Glyphs);
    }

    [Fact]
    public void A_file_cut_off_anywhere_is_refused()
    {
        for (var length = 0; length < File.Length; length++)
            Assert.Throws<InvalidDataException>(() =>
                WordGraphSerializer.DeserializeWordGraphBinary(File.AsSpan(0, length), out _, out _)
            );
    }

    [Fact]
    public void A_file_with_any_changed_byte_behind_its_mark_is_refused()
    {
        for (var changed = 4; changed < File.Length; changed++)
        {
            var file = File.ToArray();
            file[changed] ^= 0x10;
            Assert.Throws<InvalidDataException>(() =>
                WordGraphSerializer.DeserializeWordGraphBinary(file, out _, out _)
            );
        }
    }

    [Fact]
    public void A_letter_that_the_alphabet_lacks_is_refused()
    {
        var file = WordGraphSerializer.SerializeWordGraphBinary(
            Dictionaries.Graph(German, "ÖL"),
            Alphabet.Of(Dictionaries.Language(LocaleCode.EN))
        );

        Assert.Throws<InvalidDataException>(() => WordGraphSerializer.DeserializeWordGraphBinary(file, out _, out _));
    }

    [Theory]
    [InlineData(0, "AT")] // a root without children is a graph without words
    [InlineData(1, "AT")]
    public void Files_without_a_checksum_are_read_when_their_nodes_hold_together(byte first, string word)
    {
        // Two letters of 4 bytes, then the nodes: root, A with a child, T as the end of a word.
        byte[] file =
        [
            .. new byte[8],
            .. new byte[] { 0, 0, 0, 44 },
            .. new byte[8],
            .. "en\0\0"u8,
            2,
            4,
            .. new byte[6],
            .. "\u0001AaA"u8,
            .. "\u0001TtT"u8,
            .. "gap."u8,
            .. new byte[4],
            .. new byte[] { 0, 0, (byte)(first << 2 | 2), 0 },
            .. "\0\0\u000AA"u8,
            .. "\0\0\u0003T"u8,
        ];

        WordGraphSerializer.DeserializeWordGraphBinary(file, out var graph, out var alphabet);

        Assert.Equal(first == 0 ? [] : [word], WordGraphUtils.GetAllWords(graph, alphabet, 15));
    }
}
