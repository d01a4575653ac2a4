/*
 * Builds a LocDictionary from two assets whose names come from DictionaryLoaderUtils. LoadAsync
 * fetches both at once, turns the alphabet document into a LocLanguage, then reads the word graph
 * together with the alphabet stored in its own file. Both readings go through Read, which puts the
 * asset's name in front of errors about malformed data.
 */
using System.Text;
using Brisko.Core.QLogger;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;

namespace Lexaloo.Simulation.Words;

/// <summary>Loads a dictionary from an alphabet document and a word graph file.</summary>
public sealed class LocDictionaryLoaderJson(LocaleCode localeCode, int subset, IDictionaryContent content)
    : ILocDictionaryLoader
{
    private const string LogName = "LocLanguage";

    private readonly LoggerBase? _logger = content.LoggerFactory?.ForName(LogName);

    public string LanguageName { get; } = localeCode.GetLanguageName();
    public int Subset { get; } = subset;

    public async Task<LocDictionary?> LoadAsync()
    {
        if (!content.IsAvailable)
            throw new InvalidOperationException(
                $"Cannot load loc dictionary {LanguageName} when catalog is unavailable (startup or DLC checkpoint)."
            );

        var alphabetName = DictionaryLoaderUtils.GetAlphabetFileName(localeCode);
        // GB shares the word graph of EN but keeps its own alphabet document, so only this name is
        // mapped.
        var graphName = DictionaryLoaderUtils.GetDictionaryFileName(
            localeCode == LocaleCode.GB ? LocaleCode.EN : localeCode,
            Subset
        );
        // WhenAll gives results in the order of its arguments: files[0] is the alphabet, files[1]
        // the graph.
        var files = await Task.WhenAll(content.LoadTextAsset(alphabetName), content.LoadTextAsset(graphName));

        var language = Read(alphabetName, () => ReadLanguage(files[0]));
        var (graph, alphabet) = Read(graphName, () => ReadGraph(files[1]));
        return new LocDictionary(graph, alphabet, language, Subset);
    }

    private LocLanguage ReadLanguage(byte[] file)
    {
        var language = new LocLanguage(localeCode, _logger);
        language.SetupFromLanguageData(AlphabetReader.Read(Encoding.UTF8.GetString(file), _logger));
        return language;
    }

    private (WordGraph, Alphabet) ReadGraph(byte[] file)
    {
        WordGraphSerializer.DeserializeWordGraphBinary(file, out var graph, out var alphabet);
        var graphLanguage = alphabet.Header.LanguageId;
        // An "en" graph is expected for GB, because LoadAsync asks for the EN file there. Any
        // other mismatch is only logged, and the graph is still used.
        if (graphLanguage != LanguageName && !(graphLanguage == "en" && localeCode == LocaleCode.GB))
            _logger?.Error(
                "[ERROR|DATA] WordGraph load with incorrect language. Expecting {0} got {1}!",
                graphLanguage,
                LanguageName
            );
        return (graph, alphabet);
    }

    private static T Read<T>(string name, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception error) when (error is InvalidDataException or JsonException)
        {
            throw new InvalidDataException($"{name}: {error.Message}", error);
        }
    }
}
