using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.Game;

internal static class English
{
    private static readonly DictionaryFolder Folder = new(
        Path.Combine(Repository.Root, "artifacts/content/dictionaries")
    );

    /// <summary>Has the game's words at hand, as games need them.</summary>
    public static void Load(TestApp app) =>
        Assert.NotNull(app.Wait(LocDictionaryCache.Prefetch(LocaleCode.EN, LocDictionary.FullWordList, Folder)));
}
