using Microsoft.Extensions.Logging;
using Microsoft.Extensions.Logging.Abstractions;

namespace Lexaloo.Simulation.Words;

/// <summary>Dictionaries for programs without an asset system: the folder that the content tool fills.</summary>
public sealed class DictionaryFolder(string folder, ILoggerFactory? loggerFactory = null) : IDictionaryContent
{
    public bool IsAvailable => true;
    public ILoggerFactory LoggerFactory { get; } = loggerFactory ?? NullLoggerFactory.Instance;

    public Task<byte[]> LoadTextAsset(string name) => File.ReadAllBytesAsync(Path.Combine(folder, name));

    public void LeaveBreadcrumb(string title, string details) =>
        LoggerFactory.CreateLogger<DictionaryFolder>().LogWarning("{Title}: {Details}", title, details);
}
