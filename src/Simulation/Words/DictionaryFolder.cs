using Brisko.Core.QLogger;

namespace Lexaloo.Simulation.Words;

/// <summary>Dictionaries for programs without an asset system: the folder that the content tool fills.</summary>
public sealed class DictionaryFolder(string folder, LoggerFactoryBase? loggerFactory = null) : IDictionaryContent
{
    public bool IsAvailable => true;
    public LoggerFactoryBase? LoggerFactory { get; } = loggerFactory;

    public Task<byte[]> LoadTextAsset(string name) => File.ReadAllBytesAsync(Path.Combine(folder, name));

    public void LeaveBreadcrumb(string title, string details) =>
        LoggerFactory?.ForType(typeof(DictionaryFolder)).Warn("{0}: {1}", title, details);
}
