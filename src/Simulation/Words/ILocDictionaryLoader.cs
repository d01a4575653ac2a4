/*
 * Describes a dictionary's source; LocDictionaryCache keys the result by name and subset.
 */
namespace Lexaloo.Simulation.Words;

public interface ILocDictionaryLoader
{
    string LanguageName { get; }
    int Subset { get; }

    Task<LocDictionary?> LoadAsync();
}
