using System.Globalization;

namespace Lightbox.Typesetting;

/// <summary>What the Unicode Character Database says of a character, as far as setting text needs it.</summary>
internal static class Characters
{
    // Runs of characters with the same classes: where each begins, and its classes.
    private static readonly int[] Starts;
    private static readonly (Direction Direction, Breaking Breaking)[] Classes;

    static Characters()
    {
        using var stream = typeof(Characters).Assembly.GetManifestResourceStream("classes.txt")!;
        using var reader = new StreamReader(stream);
        var starts = new List<int>();
        var classes = new List<(Direction, Breaking)>();
        reader.ReadLine();
        while (reader.ReadLine() is { } line)
        {
            var direction = line.IndexOf(' ') + 1;
            var breaking = line.IndexOf(' ', direction) + 1;
            starts.Add(int.Parse(line.AsSpan(0, direction - 1), NumberStyles.HexNumber, CultureInfo.InvariantCulture));
            classes.Add(
                (
                    Enum.Parse<Direction>(line.AsSpan(direction, breaking - 1 - direction)),
                    Enum.Parse<Breaking>(line.AsSpan(breaking))
                )
            );
        }
        Starts = [.. starts];
        Classes = [.. classes];
    }

    public static Direction DirectionOf(int character) => Classes[Run(character)].Direction;

    public static Breaking BreakingOf(int character) => Classes[Run(character)].Breaking;

    private static int Run(int character)
    {
        var index = Array.BinarySearch(Starts, character);
        return index >= 0 ? index : ~index - 1;
    }

    /// <summary>The character that starts at a place of the text; half a pair stands for itself.</summary>
    public static int At(ReadOnlySpan<char> text, int index) =>
        char.IsHighSurrogate(text[index]) && index + 1 < text.Length && char.IsLowSurrogate(text[index + 1])
            ? char.ConvertToUtf32(text[index], text[index + 1])
            : text[index];
}
