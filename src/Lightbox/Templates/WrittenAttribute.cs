namespace Lightbox;

/// <summary>How values of a type are written in templates, for whoever wrote one wrong: "#RRGGBB or #RRGGBBAA".</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class WrittenAttribute(string how) : Attribute
{
    public string How => how;
}
