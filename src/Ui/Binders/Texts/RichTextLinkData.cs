using Lightbox;

namespace Lexaloo.Ui;

/// <summary>What a link of a text does and how it looks. Its styles go to the link in the same place of the text.</summary>
public sealed class RichTextLinkData
{
    /// <summary>As the text's tag names it.</summary>
    [Set]
    public string LinkID { get; set; } = "";

    /// <summary>A tap opens a page of the web.</summary>
    [Set]
    public bool IsHyperlink { get; set; }

    /// <summary>Gives the parameter: a property of the view model, or the parameter itself. Without it, it is the id.</summary>
    [Set]
    public string Property { get; set; } = "";

    [Set, BindableProperty(BindableMember.Function, typeof(string))]
    public string PressedAction { get; set; } = "";

    [Set]
    public string PressedStyle { get; set; } = "";

    [Set, BindableProperty(BindableMember.Function, typeof(string))]
    public string ReleasedAction { get; set; } = "";

    [Set]
    public string ReleasedStyle { get; set; } = "";
}
