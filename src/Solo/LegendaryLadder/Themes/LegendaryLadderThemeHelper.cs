using Brisko.Content.QLocalization;

namespace Lexaloo.Solo;

/// <summary>What each theme of the ladder has: texts in the package that is called like it, pictures in its folder.</summary>
public static class LegendaryLadderThemeHelper
{
    public const string EventCarouselBannerKey = "ec_banner";
    public const string InboxPictureKey = "inbox_picture";
    public const string LadderHeaderBannerKey = "ladder_header_banner";

    public static string GetEventNameKey() => "event_name";

    public static string GetTranslatedEventName(TranslatorBase texts, string? theme) =>
        Find(texts, theme, GetEventNameKey());

    /// <param name="goalIndex">From 0, as all here.</param>
    public static string GetBotNameKeyForGoal(int goalIndex) => $"bot_name_index_{goalIndex}";

    /// <summary>A picture.</summary>
    public static string GetBotPicKeyForGoal(int goalIndex) => $"bot_pic_index_{goalIndex}";

    public static string GetBotNameForGoal(TranslatorBase texts, string? theme, int goalIndex) =>
        Find(texts, theme, GetBotNameKeyForGoal(goalIndex));

    /// <summary>What there is to say about him. It follows his name.</summary>
    public static string GetBotLineForGoal(TranslatorBase texts, string? theme, int goalIndex) =>
        Find(texts, theme, $"bot_line_index_{goalIndex}");

    private static string Find(TranslatorBase texts, string? theme, string key) =>
        theme is not null && texts.Exists(theme) ? texts.T(theme, key) : "";
}
