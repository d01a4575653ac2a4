namespace Lexaloo.App;

/// <summary>
/// The texts of stored models, by the names of their managers; parts that are kept by themselves have a name of their own
/// behind a slash. What it is asked for is done in that order, and nothing of it needs the main thread.
/// </summary>
public interface IModelStore
{
    /// <returns>The texts that there are.</returns>
    /// <exception cref="IOException">Another program holds one of them, which is no reason to begin without it.</exception>
    Task<Dictionary<string, string>> ReadAll();

    /// <summary>All of them or, if the app is killed meanwhile, none.</summary>
    /// <param name="texts">None for one that is to go.</param>
    Task Write(IReadOnlyDictionary<string, string?> texts);

    /// <summary>Keeps the text for whoever looks for the fault, and has it no more.</summary>
    Task PutAside(string key);

    Task Clear();

    /// <summary>Blocks until all is done, for the end of the app.</summary>
    void Finish();
}
