using System.Collections.Concurrent;
using Brisko.Core.QLogger;
using Brisko.ProtoDB;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>The files that come with the game. What the back end reads of them it reads once.</summary>
/// <param name="open">Opens a file by its path below the content's folder; none when there is no such file.</param>
public sealed class BackendContent(Func<string, Stream?> open)
{
    private const string RowsFile = "packed/backend-rows.json";

    private readonly Lazy<Dictionary<string, string>> _settings = new(() => ReadSettings(open));
    private readonly Lazy<Dictionary<string, ShippedExperiment>> _experiments = new(() => ReadExperiments(open));

    private readonly Lazy<ShippedEconomy> _economy = new(() => ReadEconomy(open));
    private Lazy<BackendRows> _rows = new(() => ReadRows(open));
    private DateTime? _rowsWritten;
    private readonly ConcurrentDictionary<string, WordMask> _badWords = [];
    private readonly ConcurrentDictionary<LocaleCode, HashSet<string>> _impoliteWords = [];
    private readonly ConcurrentDictionary<LocaleCode, HashSet<string>> _commonWords = [];

    /// <summary>A game without any files.</summary>
    public static BackendContent None { get; } = new(static _ => null);

    /// <summary>The texts of the settings' rows, by their ids.</summary>
    internal IReadOnlyDictionary<string, string> Settings => _settings.Value;

    internal IReadOnlyDictionary<string, ShippedExperiment> Experiments => _experiments.Value;

    /// <returns>None when the game has no such experiment, or that no such variable.</returns>
    internal string? VariableOf(string experiment, string variable) =>
        Experiments.GetValueOrDefault(experiment)?.Variables.GetValueOrDefault(variable);

    internal ShippedEconomy Economy => _economy.Value;

    /// <summary>What only the back end reads.</summary>
    internal IReadOnlyList<T> Rows<T>()
        where T : IBackendRow => _rows.Value.All<T>();

    /// <summary>What the back end itself says to players.</summary>
    internal BackendTexts Texts { get; } = new(open, "Backend");

    /// <summary>What clients show.</summary>
    internal BackendTexts ReadClientTexts() => new(open, "Main");

    public static BackendContent In(IReadOnlyList<string> folders) =>
        new(path =>
            folders.Select(folder => Path.Combine(folder, path)).FirstOrDefault(File.Exists) is { } file
                ? File.OpenRead(file)
                : null
        );

    public Stream? Open(string path) => open(path);

    /// <summary>Looks whether somebody has written other rows meanwhile. Half a file is looked at again later.</summary>
    /// <returns>Whether there are new ones.</returns>
    internal bool TakeNewRows()
    {
        using var file = open(RowsFile) as FileStream;
        var written = file == null ? default : File.GetLastWriteTimeUtc(file.Name);
        var isFirstLook = _rowsWritten == null;
        if (_rowsWritten == written)
            return false;
        try
        {
            if (!isFirstLook)
                _rows = new(ReadRows(open));
            _rowsWritten = written;
            return !isFirstLook;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>What is masked in talks of players who know these languages.</summary>
    internal WordMask BadWordsOf(IEnumerable<LocaleCode> languages)
    {
        var known = languages.Distinct().Order().ToList();
        return _badWords.GetOrAdd(string.Join(' ', known), _ => new(ReadAll("bad-words/"), ReadAll("harmless-words/")));

        string[] ReadAll(string list) => [.. known.SelectMany(language => ReadWords(list, language))];
    }

    /// <summary>What the game itself shows nobody unasked.</summary>
    internal IReadOnlySet<string> ImpoliteWordsOf(LocaleCode language) =>
        _impoliteWords.GetOrAdd(
            language,
            static (language, content) =>
                new(content.ReadWords("dictionaries/impolite_", language), StringComparer.OrdinalIgnoreCase),
            this
        );

    /// <summary>What most people know. Empty where subsets of the words say it.</summary>
    internal IReadOnlySet<string> CommonWordsOf(LocaleCode language) =>
        _commonWords.GetOrAdd(
            language,
            static (language, content) => content.ReadWords("dictionaries/common_", language).ToHashSet(),
            this
        );

    /// <summary>Has the words of a language ready for the simulation.</summary>
    /// <param name="subset">Of the words that a practice partner knows.</param>
    internal void LoadWords(LocaleCode language, int subset = LocDictionary.FullWordList)
    {
        // British games look their words up in the English lists.
        var words = language == LocaleCode.GB ? LocaleCode.EN : language;
        Load(language, LocDictionary.FullWordList);
        Load(words, LocDictionary.FullWordList);
        if (LocDictionary.IsSubsetSupported(words, subset))
            Load(words, subset);
    }

    /// <summary>Has the words ready that a practice partner plays.</summary>
    /// <returns>The subset that they are.</returns>
    internal int LoadOpponentWords(LocaleCode language, int subset)
    {
        LoadWords(language, subset);
        if (!LocDictionary.HasOpponentWords(language))
            return subset;
        Load(language, LocDictionary.OpponentWords);
        return LocDictionary.OpponentWords;
    }

    private void Load(LocaleCode language, int subset)
    {
        if (LocDictionaryCache.GetSubsetInstance(language, subset) == null)
            LocDictionaryCache.Prefetch(language, subset, new BackendWords(this)).GetAwaiter().GetResult();
    }

    private string[] ReadWords(string list, LocaleCode language)
    {
        // British games have the English ones.
        var words = language == LocaleCode.GB ? LocaleCode.EN : language;
        using var file = open($"{list}{words.GetLanguageName()}.txt");
        if (file == null)
            return [];
        using var text = new StreamReader(file);
        return text.ReadToEnd().Split('\n');
    }

    private static Dictionary<string, string> ReadSettings(Func<string, Stream?> open)
    {
        using var file = open("packed/ProtoDatabase.protodb");
        if (file == null)
        {
            Log<BackendContent>.Warn("The game has no rows.");
            return [];
        }
        return new ProtoDatabaseSerializer(ProtoDatabaseSerializer.KitRecordTypes)
            .Deserialize(file)
            .Values.OfType<ProtoSetting>()
            .Where(setting => setting.StringValue != null)
            .ToDictionary(setting => setting.Id, setting => setting.StringValue!);
    }

    private static Dictionary<string, ShippedExperiment> ReadExperiments(Func<string, Stream?> open)
    {
        using var file = open("packed/optimizationDefaults.json");
        if (file == null)
        {
            Log<BackendContent>.Warn("The game has no experiments.");
            return [];
        }
        using var text = new StreamReader(file);
        return JsonConvert.DeserializeObject<Dictionary<string, ShippedExperiment>>(text.ReadToEnd()) ?? [];
    }

    private static ShippedEconomy ReadEconomy(Func<string, Stream?> open)
    {
        using var file = open("packed/economy.json");
        if (file == null)
        {
            Log<BackendContent>.Warn("The game has nothing to own.");
            return ShippedEconomy.None;
        }
        return BackendJson.Read<ShippedEconomy>(file) ?? ShippedEconomy.None;
    }

    private static BackendRows ReadRows(Func<string, Stream?> open)
    {
        using var file = open(RowsFile);
        if (file == null)
            return BackendRows.None;
        using var text = new StreamReader(file);
        return BackendRows.Read(text.ReadToEnd());
    }
}
