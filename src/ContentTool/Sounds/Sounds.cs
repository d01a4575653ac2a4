namespace Lexaloo.ContentTool;

/// <summary>Plays the game's sounds from recipes, on instruments that are recipes too.</summary>
public static class Sounds
{
    public static void Make(SourceFolder source, MadeFolder made)
    {
        var instruments = ReadInstruments(source);
        Parallel.ForEach(source.Files("sounds", "*.txt"), file =>
            made.Write($"sounds/{Path.GetFileNameWithoutExtension(file)}.wav", Recipe.Play(file, instruments))
        );
    }

    /// <summary>The sound that a line names.</summary>
    internal static byte[] Play(SourceFolder source, RecipeLine line)
    {
        var file = source.PathOf($"sounds/{line.Value}.txt");
        return File.Exists(file)
            ? Recipe.Play(file, ReadInstruments(source))
            : throw line.Mistake($"there is no sound {line.Value}");
    }

    private static Dictionary<string, Partial[]> ReadInstruments(SourceFolder source) =>
        source
            .Files("sounds/instruments", "*.txt")
            .ToDictionary(file => Path.GetFileNameWithoutExtension(file), ReadInstrument);

    private static Partial[] ReadInstrument(string file)
    {
        Partial[] partials = [.. RecipeLine.ReadAll(file).Select(Partial.Read)];
        return partials.Length > 0 ? partials : throw new ContentException(file, 1, "the instrument has no tones");
    }
}
