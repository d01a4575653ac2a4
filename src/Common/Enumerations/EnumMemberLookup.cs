using System.Reflection;
using System.Runtime.Serialization;

namespace Lexaloo.Common.Enumerations;

/// <summary>The wire texts of an enumeration, as its members' attributes give them; a member without one goes by its name.</summary>
internal static class EnumMemberLookup<T>
    where T : struct, Enum
{
    public static readonly Dictionary<T, string> EnumToMemberValues = [];
    public static readonly Dictionary<string, T> MemberValuesToEnum = [];

    static EnumMemberLookup()
    {
        foreach (var member in typeof(T).GetFields(BindingFlags.Public | BindingFlags.Static))
        {
            var value = (T)member.GetValue(null)!;
            var text = member.GetCustomAttribute<EnumMemberAttribute>()?.Value ?? member.Name;
            EnumToMemberValues[value] = text;
            MemberValuesToEnum[text] = value;
        }
    }
}
