using System.Runtime.Serialization;

namespace Lexaloo.Wire;

public enum PageBlockKind
{
    /// <summary>One that this version doesn't know, and leaves out.</summary>
    Unknown = 0,

    [EnumMember(Value = "heading")]
    Heading,

    [EnumMember(Value = "paragraph")]
    Paragraph,

    /// <summary>With a small button, if it has an action.</summary>
    [EnumMember(Value = "row")]
    Row,

    [EnumMember(Value = "button")]
    Button,

    /// <summary>For what can't be undone.</summary>
    [EnumMember(Value = "danger_button")]
    DangerButton,

    [EnumMember(Value = "switch")]
    Switch,
}
