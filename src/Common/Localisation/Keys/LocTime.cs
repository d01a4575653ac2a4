/*
 * Holds the keys that LocTimeUtils picks from to write durations, in two ways. The short time
 * spans are whole patterns, one for each combination of units. The tokens are single units, which
 * are translated with their count and then put into the tokenized time span.
 */
namespace Lexaloo.Common.Localisation;

/// <summary>Durations. The letters behind a name tell its units: days, hours, minutes, seconds.</summary>
public sealed class LocTime : LocKeyContainer
{
    public const string Package = "Time";

    /// <summary>
    /// With 1 for seconds, 2 for minutes, 4 for hours and 8 for days, 2 hours and 5 minutes give 4
    /// + 2 = 6, the sixth key here. LocTimeUtils looks them up in its own table of that order, so a
    /// new order here changes nothing there.
    /// </summary>
    public static readonly LocKey ShortTimeSpan_S = MakeKey("TimeSpan_S");
    public static readonly LocKey ShortTimeSpan_M = MakeKey("TimeSpan_M");
    public static readonly LocKey ShortTimeSpan_MS = MakeKey("TimeSpan_MS");
    public static readonly LocKey ShortTimeSpan_H = MakeKey("TimeSpan_H");
    public static readonly LocKey ShortTimeSpan_HS = MakeKey("TimeSpan_HS");
    public static readonly LocKey ShortTimeSpan_HM = MakeKey("TimeSpan_HM");
    public static readonly LocKey ShortTimeSpan_HMS = MakeKey("TimeSpan_HMS");
    public static readonly LocKey ShortTimeSpan_D = MakeKey("TimeSpan_D");
    public static readonly LocKey ShortTimeSpan_DS = MakeKey("TimeSpan_DS");
    public static readonly LocKey ShortTimeSpan_DM = MakeKey("TimeSpan_DM");
    public static readonly LocKey ShortTimeSpan_DMS = MakeKey("TimeSpan_DMS");
    public static readonly LocKey ShortTimeSpan_DH = MakeKey("TimeSpan_DH");
    public static readonly LocKey ShortTimeSpan_DHS = MakeKey("TimeSpan_DHS");
    public static readonly LocKey ShortTimeSpan_DHM = MakeKey("TimeSpan_DHM");
    public static readonly LocKey ShortTimeSpan_DHMS = MakeKey("TimeSpan_DHMS");
    /// <summary>
    /// Takes one count and one unit; "3 hours 59 minutes" is this text written twice and joined by
    /// a space.
    /// </summary>
    public static readonly LocKey TokenizedTimeSpan = MakeKey("TokenizedTimeSpan");
    public static readonly LocKey Token_D = MakeKey("day");
    public static readonly LocKey Token_H = MakeKey("hour");
    public static readonly LocKey Token_M = MakeKey("minute");
    public static readonly LocKey Token_S = MakeKey("second");
    /// <summary>
    /// Only days have a form of their own here; the other units use their plain tokens after a
    /// preposition too.
    /// </summary>
    public static readonly LocKey TokenAfterPreposition_D = MakeKey("day_after_preposition");
    /// <summary>
    /// Fills the day unit of the short time spans.
    /// </summary>
    public static readonly LocKey ShortToken_D = MakeKey("day_in_short");
    /// <summary>
    /// Differs from the key of the plain token only in its capital letter, so the case of these
    /// keys matters.
    /// </summary>
    public static readonly LocKey CapitalizedToken_D = MakeKey("Day");
    public static readonly LocKey CapitalizedToken_H = MakeKey("Hour");
    public static readonly LocKey CapitalizedToken_M = MakeKey("Minute");
    public static readonly LocKey CapitalizedToken_S = MakeKey("Second");

    private static LocKey MakeKey(string locKey) => MakeKey(Package, locKey);
}
