namespace Lexaloo.Board;

public static class DictionaryTaxonomy
{
    public static void TrackDictionaryScreenView(string? word, bool isFromMiniDialog = false) =>
        Track(ContextOf(isFromMiniDialog), "viewed", genus: word);

    public static void TrackFullDefinitionPress(string? word, bool isFromMiniDialog = false) =>
        Track(ContextOf(isFromMiniDialog), "full_definition", "clicked", word);

    public static void TrackSpeakerPress(string? word, bool isFromMiniDialog = false) =>
        Track(ContextOf(isFromMiniDialog), "sound", "clicked", word);

    public static void TrackSearchedForWord(string word) => Track("search_box", "searched", genus: word);

    public static void TrackDictionaryPreviewLongPress() => Track("long_press");

    public static void TrackDialogClosed(string? word1, string? word2, bool isFromMiniDialog = false) =>
        Track(ContextOf(isFromMiniDialog), "dismiss", genus: word1, attribute: word2);

    private static string ContextOf(bool isFromMiniDialog) => isFromMiniDialog ? "mini_dialog" : "full_dialog";

    private static void Track(
        string phylum,
        string? clazz = null,
        string? family = null,
        string? genus = null,
        string? attribute = null
    ) => Counters.Count("flows", "dictionary", phylum, clazz, family, genus, attribute: attribute);
}
