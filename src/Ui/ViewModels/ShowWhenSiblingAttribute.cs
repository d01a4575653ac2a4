namespace Lexaloo.Ui;

/// <summary>The field counts only while that flag of the same component is set.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ShowWhenSiblingAttribute(string flag) : Attribute
{
    public string Flag => flag;
}
