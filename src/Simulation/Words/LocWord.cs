/*
 * Converts a word between text and index bytes by way of its LocLanguage. Either Init method
 * replaces the whole word and drops the cached text, which Text builds again when next asked.
 */
namespace Lexaloo.Simulation.Words;

/// <summary>A word as letter indexes of a language.</summary>
public sealed class LocWord(LocLanguage language)
{
    public const int MaxIndexesLength = 16;

    private string? _text;

    /// <summary>Null when the word could not be built.</summary>
    public byte[]? Indexes { get; private set; }

    public string Text =>
        _text ??= string.Concat((Indexes ?? []).Select(index => language.GetLetterByIndex(index)?.Text));

    public void InitFromIndexes(byte[] indexes)
    {
        // The array is kept, not copied; changing it later would leave a cached Text out of date.
        Indexes = indexes;
        _text = null;
    }

    public void InitFromText(string text)
    {
        _text = null;
        Indexes = new byte[text.Length];
        for (var i = 0; i < text.Length; i++)
        {
            if (language.GetLetterByText(text[i]) is not { } letter)
            {
                // One unknown character discards the whole word, so Text is then empty.
                Indexes = null;
                return;
            }
            Indexes[i] = letter.WordIndex;
        }
    }
}
