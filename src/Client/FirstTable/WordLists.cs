using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

internal static class WordLists
{
    private const string Folder = "dictionaries";

    /// <summary>Loads what a game needs; says whether all of it is there.</summary>
    public static async Task<bool> Load(GameChoice choice)
    {
        var folder = ContentFolders.All.Select(root => Path.Combine(root, Folder)).FirstOrDefault(Directory.Exists);
        if (folder is null)
            return false;
        var content = new DictionaryFolder(folder);
        var subset = LocDictionary.IsSubsetSupported(choice.Language, choice.Opponent.WordList)
            ? choice.Opponent.WordList
            : LocDictionary.FullWordList;
        // British games look their words up under English letters.
        var languages = choice.Language == LocaleCode.GB ? [LocaleCode.GB, LocaleCode.EN] : new[] { choice.Language };
        var lists = languages
            .Select(language => (language, LocDictionary.FullWordList))
            .Append((choice.Language, subset));
        foreach (var (language, list) in lists)
        {
            if (await LocDictionaryCache.Prefetch(language, list, content) is null)
                return false;
        }
        return true;
    }
}
