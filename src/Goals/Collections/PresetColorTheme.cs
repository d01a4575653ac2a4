using System.Runtime.Serialization;

namespace Lexaloo.Goals;

/// <summary>Whether the dialogs of a theme are dark or light.</summary>
public enum PresetColorTheme
{
    [EnumMember(Value = "light")]
    Light = 0,

    [EnumMember(Value = "dark")]
    Dark = 1,
}
