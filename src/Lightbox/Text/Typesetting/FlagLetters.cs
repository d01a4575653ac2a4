using System.Buffers;
using System.Text;

namespace Lightbox.Typesetting;

/// <summary>A country's flag is spelt in letters of its own, of which fonts have none. They show as common ones.</summary>
internal static class FlagLetters
{
    private const int First = 0x1F1E6;

    // Of their two halves.
    private const char Beginning = '\uD83C';

    public static bool Begin(ReadOnlySpan<char> text) =>
        Rune.DecodeFromUtf16(text, out var first, out _) == OperationStatus.Done && IsOne(first);

    public static bool MayBeIn(ReadOnlySpan<char> text) => text.Contains(Beginning);

    public static Rune ToCommon(Rune letter) => IsOne(letter) ? new('A' + letter.Value - First) : letter;

    private static bool IsOne(Rune letter) => letter.Value is >= First and < First + 26;
}
