/*
 * Works out which word lists a game needs and brings them into the shared dictionary cache before
 * the game starts. The public Load answers at once if all are cached, and else reads them from the
 * content folders in a background task. False means that the folder or one of the lists couldn't
 * be had.
 */
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

internal static class WordLists
{
    private const string Folder = "dictionaries";

    /// <summary>Loads what a game needs, away from the stage's thread; says whether all of it is there.</summary>
    public static Task<bool> Load(GameChoice choice)
    {
        var lists = ListsFor(choice).ToList();
#pragma warning disable RS0030 // Lists of megabytes are unpacked.
        return lists.TrueForAll(list => LocDictionaryCache.GetSubsetInstance(list.Language, list.Subset) is not null)
            ? Task.FromResult(true)
            : Task.Run(() => Load(lists));
#pragma warning restore RS0030
    }

    /// <summary>
    /// A British game yields the GB list, the full EN list, and the opponent's EN subset if there
    /// is one; an English game yields EN only once.
    /// </summary>
    private static IEnumerable<(LocaleCode Language, int Subset)> ListsFor(GameChoice choice)
    {
        yield return (choice.Language, LocDictionary.FullWordList);
        // British games look their words up in the English lists.
        var words = choice.Language == LocaleCode.GB ? LocaleCode.EN : choice.Language;
        if (words != choice.Language)
            yield return (words, LocDictionary.FullWordList);
        if (LocDictionary.IsSubsetSupported(words, choice.Opponent.WordList))
            yield return (words, choice.Opponent.WordList);
    }

    private static async Task<bool> Load(List<(LocaleCode Language, int Subset)> lists)
    {
        // The first content root that has the folder is used; later roots aren't searched for
        // lists missing from it.
        var folder = ContentFolders.All.Select(root => Path.Combine(root, Folder)).FirstOrDefault(Directory.Exists);
        if (folder is null)
            return false;
        var content = new DictionaryFolder(folder);
        foreach (var (language, subset) in lists)
        {
            // Lists are fetched one after another, and the first that fails ends the loading.
            if (await LocDictionaryCache.Prefetch(language, subset, content) is null)
                return false;
        }
        return true;
    }
}
