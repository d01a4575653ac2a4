namespace Lexaloo.People;

/// <summary>What news say in the player's language. A text may be one of the game's, which stands there by its key.</summary>
public static class NewsTexts
{
    public static string Of(CommsCenterLocalizable? part, string field, string? text) =>
        LocMain.Translate(part?.Find(LocUtils.GetCurrentLanguageCode(), field) ?? text);

    extension(CommsCenterEntryDataModel entry)
    {
        public string HeaderLeftText => entry.Find(static texts => texts.HeaderLeft, entry.HeaderLeft);

        public string HeaderRightText => entry.Find(static texts => texts.HeaderRight, entry.HeaderRight);

        public string Title => entry.Find(static texts => texts.TitleText, entry.TitleText);

        public string Subtitle => entry.Find(static texts => texts.SubtitleText, entry.SubtitleText);

        private string Find(Func<CommsLanguageStringModel, string?> field, string? usual) =>
            entry.TranslationText?.GetValueOrDefault(LocUtils.GetCurrentLanguageCode()) is { } texts
            && field(texts) is { Length: > 0 } text
                ? text
                : LocMain.Translate(usual);
    }
}
