namespace Lexaloo.App;

/// <summary>The device's storage. Hand it to another app to play a restart.</summary>
public sealed class MemoryStore : IModelStore
{
    /// <summary>By the names of managers.</summary>
    public Dictionary<string, string> Texts { get; } = [];

    /// <summary>How often something was stored.</summary>
    public int Writes { get; private set; }

    /// <summary>What the next writes end with, as on a full disk.</summary>
    public Exception? Failure { get; set; }

    public Task<Dictionary<string, string>> ReadAll() => Task.FromResult(new Dictionary<string, string>(Texts));

    public Task Write(IReadOnlyDictionary<string, string?> texts)
    {
        if (Failure is not null)
            return Task.FromException(Failure);
        Writes++;
        foreach (var (key, text) in texts)
            if (text is null)
                Texts.Remove(key);
            else
                Texts[key] = text;
        return Task.CompletedTask;
    }

    public Task PutAside(string key)
    {
        Texts.Remove(key);
        return Task.CompletedTask;
    }

    public Task Clear()
    {
        Texts.Clear();
        return Task.CompletedTask;
    }

    public void Finish() { }
}
