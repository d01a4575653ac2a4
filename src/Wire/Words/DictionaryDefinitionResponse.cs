using Lexaloo.Common.Localisation;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a dictionary says about a word.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class DictionaryDefinitionResponse
{
    public string? Word { get; set; }

    /// <summary>The address of a recording.</summary>
    public string? AudioFile { get; set; }

    /// <summary>The senses by their parts of speech, which are shown in this order.</summary>
    public Dictionary<string, List<string>>? Definitions { get; set; }

    /// <summary>How the dictionary writes the word's entry.</summary>
    public string? EntryRich { get; set; }

    public string? Etymology { get; set; }
    public string? PronunciationIpa { get; set; }

    /// <summary>From 0, for what everybody knows, to 100.</summary>
    public float Rarity { get; set; }

    public DictionaryLeaderboardResponse? Leaderboard { get; set; }
    public string? Example { get; set; }

    /// <summary>This word and others as rare.</summary>
    public List<DictionaryDefinitionResponse>? SelectedWords { get; set; }

    [JsonIgnore]
    public string? FirstDefinition => FirstPart?.Senses[0];

    /// <summary>The part of speech of the first definition.</summary>
    [JsonIgnore]
    public string? FirstPartOfSpeech => FirstPart?.Name;

    private (string Name, List<string> Senses)? FirstPart =>
        Definitions?.FirstOrDefault(part => part.Value is { Count: > 0 }) is { Key: { } name, Value: { } senses }
            ? (name, senses)
            : null;

    public static string HeadingOf(string partOfSpeech) => LocMain.Text($"dictionary_speech_{partOfSpeech}");
}
