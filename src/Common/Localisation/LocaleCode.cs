/*
 * Lists the languages with the short texts by which a culture's two-letter language is matched to
 * them.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Common.Localisation;

/// <summary>The languages of the game.</summary>
public enum LocaleCode
{
    /// <summary>
    /// The default value, so lookups in LocUtils that find nothing return it.
    /// </summary>
    Invalid = 0,

    [EnumMember(Value = "en")]
    EN = 1,

    [EnumMember(Value = "de")]
    DE = 2,

    [EnumMember(Value = "es")]
    ES = 3,

    [EnumMember(Value = "fr")]
    FR = 4,

    /// <summary>
    /// Has no entry in the tables of LocUtils.
    /// </summary>
    [EnumMember(Value = "gb")]
    GB = 5,

    [EnumMember(Value = "it")]
    IT = 6,

    [EnumMember(Value = "pt")]
    PT = 7,
}
