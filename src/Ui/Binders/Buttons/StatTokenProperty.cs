using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A part of a counted event: a fixed text, or what a property says.</summary>
public sealed class StatTokenProperty
{
    [Set]
    public string StringValue { get; set; } = "";

    [Set, BindableProperty]
    public string PropertyValue { get; set; } = "";

    public bool IsEmpty => StringValue == "" && PropertyValue == "";
}
