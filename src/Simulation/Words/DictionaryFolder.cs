using System.Collections.Concurrent;
using Brisko.Core.QLogger;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Simulation.Words;

/// <summary>Dictionaries for programs without an asset system: the folder that the content tool fills.</summary>
public sealed class DictionaryFolder(string folder, LoggerFactoryBase? loggerFactory = null) : IDictionaryContent
{
    private readonly ConcurrentDictionary<string, HashSet<string>> _impolite = [];

    public bool IsAvailable => true;
    public LoggerFactoryBase? LoggerFactory { get; } = loggerFactory;

    /// <summary>What the game itself proposes nobody. The first time it reads a file, so other threads ask.</summary>
    public IReadOnlySet<string> ImpoliteWordsOf(LocaleCode language) =>
        _impolite.GetOrAdd(
            // British games have the English ones.
            (language == LocaleCode.GB ? LocaleCode.EN : language).GetLanguageName(),
            name => [.. File.ReadLines(Path.Combine(folder, $"impolite_{name}.txt"))]
        );

    public Task<byte[]> LoadTextAsset(string name) => File.ReadAllBytesAsync(Path.Combine(folder, name));

    public void LeaveBreadcrumb(string title, string details) =>
        LoggerFactory?.ForType(typeof(DictionaryFolder)).Warn("{0}: {1}", title, details);
}
