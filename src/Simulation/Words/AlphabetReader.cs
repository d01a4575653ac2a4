using Brisko.Core.QLogger;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Simulation.Words;

/// <summary>Reads alphabet documents and refuses those that no game could be played with.</summary>
public static class AlphabetReader
{
    // The move generator keeps a set of letters in 64 bits.
    private const int MaxLetters = 63;

    private const int MaxTilesOfLetter = 1000;

    /// <exception cref="JsonException">The text is no alphabet document.</exception>
    /// <exception cref="InvalidDataException">A letter is missing something, or there are none.</exception>
    public static AlphabetDocument Read(string json, LoggerBase? logger)
    {
        var settings = new JsonSerializerSettings
        {
            MissingMemberHandling = MissingMemberHandling.Error,
            NullValueHandling = NullValueHandling.Ignore,
            Error = (_, failure) =>
            {
                // A member that this version doesn't know is skipped; a broken document ends the reading.
                if (failure.ErrorContext.Error is not JsonSerializationException error)
                    return;
                logger?.Error(error, "Failed to read {0} of an alphabet.", failure.ErrorContext.Path);
                failure.ErrorContext.Handled = true;
            },
        };
        // Parsed as a whole first, since a document that ends too early would only lack members.
        var parsed = JObject.Parse(json);
        try
        {
            var document = parsed.ToObject<AlphabetDocument>(JsonSerializer.Create(settings))!;
            Check(document.PlayLetters);
            return document;
        }
        catch (OverflowException error)
        {
            throw new InvalidDataException("The alphabet has an impossible number.", error);
        }
    }

    private static void Check(PlayLetter[] letters)
    {
        if (letters.Length is < 2 or > MaxLetters)
            throw new InvalidDataException($"An alphabet can't have {letters.Length} letters.");
        foreach (var letter in letters)
        {
            if (letter is null || letter.Text.Length == 0 || letter.Lowercase.Length == 0)
                throw new InvalidDataException("A letter of the alphabet has no text.");
            if (letter.Index is < 0 or > byte.MaxValue)
                throw new InvalidDataException($"The letter '{letter.Text}' has the index {letter.Index}.");
            int[] counts = [letter.CountClassic, letter.CountFast, letter.CountVadevIdeve, letter.CountLegendaryLadder];
            if (counts.Any(count => count is < 0 or > MaxTilesOfLetter))
                throw new InvalidDataException($"The letter '{letter.Text}' has an impossible number of tiles.");
        }
        if (letters.DistinctBy(letter => letter.Index).Count() < letters.Length)
            throw new InvalidDataException("Two letters of the alphabet have the same index.");
    }
}
