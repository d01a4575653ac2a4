/*
 * Tells the kinds of HubletIChatUserTypingResponse apart, which StringEnumConverter writes by
 * their EnumMember values.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

public enum HubletCommandIChatType
{
    [EnumMember(Value = "move_made")]
    MoveMade = 0,

    [EnumMember(Value = "user_is_typing")]
    UserIsTyping = 1,
}
