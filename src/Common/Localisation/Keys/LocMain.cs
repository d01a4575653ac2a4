using Brisko.Content.QLocalization;

namespace Lexaloo.Common.Localisation;

/// <summary>The texts of the app's screens.</summary>
public sealed class LocMain : LocKeyContainer
{
    public const string Package = "Main";

    public static readonly LocKey UserPresenceOnlineNow = MakeKey("user_presence_online_now");
    public static readonly LocKey ShortUserPresenceOver2Weeks = MakeKey("short_user_presence_over_2_weeks");
    public static readonly LocKey UserPresenceHasntPlayedRecently = MakeKey("user_presence_hasnt_played_recently");
    public static readonly LocKey ShortUserPresenceLastPlayed1Week = MakeKey("short_user_presence_last_played_1_week");
    public static readonly LocKey UserPresenceLastPlayed1Week = MakeKey("user_presence_last_played_1_week");
    public static readonly LocKey ShortUserPresenceLastPlayedDay = MakeKey("short_user_presence_last_played_day");
    public static readonly LocKey UserPresenceLastPlayedDay = MakeKey("user_presence_last_played_day");
    public static readonly LocKey ShortUserPresenceLastPlayedHour = MakeKey("short_user_presence_last_played_hour");
    public static readonly LocKey UserPresenceLastPlayedHour = MakeKey("user_presence_last_played_hour");
    public static readonly LocKey ShortUserPresenceLastPlayedMinute = MakeKey("short_user_presence_last_played_minute");
    public static readonly LocKey UserPresenceLastPlayedMinute = MakeKey("user_presence_last_played_minute");

    /// <summary>For the texts that a feature adds, beside its own code.</summary>
    public static LocKey Key(string locKey) => MakeKey(Package, locKey);

    /// <summary>What such a text says in the player's language; nothing before the app runs.</summary>
    public static string Text(string locKey, params object?[] replacements) =>
        LocUtils.Packages?.Translator.T(Key(locKey), replacements) ?? "";

    /// <summary>What somebody else tells: the key of such a text, or words of his own.</summary>
    public static string Translate(string? text) =>
        text is not null && LocUtils.Packages?.Translator.Exists(Package, text) == true ? Text(text) : text ?? "";

    /// <summary>The same with values that stand in it by their names.</summary>
    public static string NamedText(string locKey, Dictionary<string, object?> replacements) =>
        LocUtils.Packages?.Translator.TNamed(Key(locKey), replacements) ?? "";

    /// <summary>Such a text to be put into another, in the number of the count.</summary>
    public static LocalizerToken? Noun(string locKey, int count) =>
        LocUtils.Packages?.Translator.TK(Key(locKey), count);

    private static LocKey MakeKey(string locKey) => Key(locKey);
}
