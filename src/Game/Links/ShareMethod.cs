using System.Runtime.Serialization;

namespace Lexaloo.Game;

/// <summary>By which way a text leaves the game.</summary>
public enum ShareMethod
{
    [EnumMember(Value = "mail")]
    Mail = 1,

    /// <summary>Whatever else the device has.</summary>
    [EnumMember(Value = "more")]
    More = 3,
}
