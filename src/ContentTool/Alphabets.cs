using Brisko.Core.QLogger;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;
using Newtonsoft.Json;

namespace Lexaloo.ContentTool;

/// <summary>Alphabets go into the game as they are, once nothing in them is wrong.</summary>
public static class Alphabets
{
    private const string Beginning = "alphabet_";

    public static void Make(SourceFolder source, MadeFolder made)
    {
        foreach (var file in source.Files("alphabets", Beginning + "*.json"))
        {
            Read(file);
            made.Copy($"dictionaries/{Path.GetFileNameWithoutExtension(file)}", file);
        }
    }

    public static LocLanguage Read(string file)
    {
        var name = Path.GetFileNameWithoutExtension(file)[Beginning.Length..];
        if (!Enum.TryParse<LocaleCode>(name, ignoreCase: true, out var code))
            throw new ContentException(file, 1, $"The game knows no language '{name}'.");
        var problems = new Problems();
        var language = new LocLanguage(code, problems);
        try
        {
            language.SetupFromLanguageData(AlphabetReader.Read(File.ReadAllText(file), problems));
        }
        catch (JsonReaderException error)
        {
            throw new ContentException(file, error.LineNumber, error.Message);
        }
        catch (InvalidDataException error)
        {
            throw new ContentException(file, 1, error.Message);
        }
        return problems.First == null ? language : throw new ContentException(file, 1, problems.First);
    }

    // What the game only logs is an error here.
    private sealed class Problems : LoggerBase
    {
        public string? First { get; private set; }

        public override bool IsEnabled(LogLevel logLevel) => true;

        public override void Log(LogLevel level, Exception? e, string message, object?[] substitutions) =>
            First ??= $"{string.Format(message, substitutions)} {e?.Message}";
    }
}
