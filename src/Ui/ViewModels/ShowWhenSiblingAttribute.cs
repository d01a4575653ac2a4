namespace Lexaloo.Ui;

/// <summary>The field counts only while another one of the same component or record has one of the values.</summary>
/// <param name="values">Without any: true.</param>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ShowWhenSiblingAttribute(string target, params object[] values) : Attribute
{
    public string Target => target;

    public bool DoesDependencyPass(object? value) => values is [] ? value is true : values.Contains(value);
}
