namespace Lexaloo.App;

/// <summary>The field holds the key of a text, in the package that the row's LocPackage names, or else in "Main".</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class TextKeyAttribute : Attribute
{
    /// <summary>The field that tells whether it is a key. Otherwise it is the text itself.</summary>
    public string? When { get; init; }

    /// <summary>The field without whose value nobody sees the text.</summary>
    public string? ShownBy { get; init; }
}
