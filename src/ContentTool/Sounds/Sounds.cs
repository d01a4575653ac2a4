namespace Lexaloo.ContentTool;

/// <summary>Plays the game's sounds from recipes, on instruments that are recipes too.</summary>
public static class Sounds
{
    public static void Make(SourceFolder source, MadeFolder made)
    {
        var instruments = source
            .Files("sounds/instruments", "*.txt")
            .ToDictionary(file => Path.GetFileNameWithoutExtension(file), ReadInstrument);
        Parallel.ForEach(source.Files("sounds", "*.txt"), file =>
            made.Write($"sounds/{Path.GetFileNameWithoutExtension(file)}.wav", Recipe.Play(file, instruments))
        );
    }

    private static Partial[] ReadInstrument(string file)
    {
        Partial[] partials = [.. RecipeLine.ReadAll(file).Select(Partial.Read)];
        return partials.Length > 0 ? partials : throw new ContentException(file, 1, "the instrument has no tones");
    }
}
