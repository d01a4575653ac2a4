using Brisko.Core.Tasks;

namespace Lexaloo.Board;

internal static class DictionarySamples
{
    [Sample]
    public static Task Word(ModelRoot root) => Open(root, "GARDEN");

    /// <summary>More senses than show at first.</summary>
    [Sample]
    public static Task LongEntry(ModelRoot root) => Open(root, "LIGHT");

    [Sample]
    public static Task NoMeaning(ModelRoot root) => Open(root, "ABSCESSING");

    [Sample]
    public static Task NoWord(ModelRoot root) => Open(root, "XYZZYFLUGELHORN");

    [Sample]
    public static Task Hint(ModelRoot root) => Open(root, "");

    [Sample]
    public static async Task Preview(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        await root.DictionaryUIManager.ShowDictionaryPreviewDialog("DANCE", "CLOUD");
    }

    [Sample]
    public static async Task WordsPlayed(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        root.DialogManager.SpawnDialogWithData<WordsPlayedDictionaryViewModel>();
    }

    [Sample]
    public static async Task OtherDays(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        root.DialogManager.SpawnDialogWithData<WotdDictionaryViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    private static async Task Open(ModelRoot root, string word)
    {
        await BoardSamples.Enter(root);
        root.DictionaryUIManager.ShowDictionaryScreen(word);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.7));
    }
}
