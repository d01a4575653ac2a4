using Brisko.Core.QLogger;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Backend;

/// <summary>The dictionaries among the game's files.</summary>
internal sealed class BackendWords(BackendContent content) : IDictionaryContent
{
    public bool IsAvailable => true;

    public LoggerFactoryBase? LoggerFactory => null;

    /// <summary>Done when it returns: whoever waits may hold up all threads that could go on with it.</summary>
    public Task<byte[]> LoadTextAsset(string name)
    {
        using var file = content.Open($"dictionaries/{name}") ?? throw new FileNotFoundException(name);
        using var bytes = new MemoryStream();
        file.CopyTo(bytes);
        return Task.FromResult(bytes.ToArray());
    }

    public void LeaveBreadcrumb(string title, string details) => Log<BackendWords>.Warn("{0}: {1}", title, details);
}
