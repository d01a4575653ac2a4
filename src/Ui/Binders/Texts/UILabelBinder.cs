using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows values of the view model, alone or within a format such as "{0} / {1}".</summary>
public sealed class UILabelBinder : UITextualBinderBase
{
    [Set]
    public string StringFormat { get; set; } = "";

    [Set]
    public PropertyIndexPair[] BindProperties { get; set; } = [];

    [Set, BindableProperty]
    public string BindColorTint { get; set; } = "";

    [Set, BindableProperty]
    public string BindOutlineColorTint { get; set; } = "";

    protected internal override bool NeedsBindEvents => false;

    // A label has its text from the first frame on, whatever else isn't ready yet.
    protected override void OnStarted() => OnBind();

    protected override void OnBind()
    {
        if (!HasValidTextTargets)
            return;
        var values = Array.ConvertAll(BindProperties, Read);
        if (StringFormat != "")
            TextValue = string.Format(StringFormatUtility.Culture, StringFormat, values);
        else if (values is [var first, ..])
            TextValue = first?.ToString() ?? "";
        if (BindColorTint != "")
            ColorValue = GetPropertyValue<Color>(BindColorTint);
        if (BindOutlineColorTint != "")
            OutlineColorValue = GetPropertyValue<Color>(BindOutlineColorTint);
    }

    private object? Read(PropertyIndexPair pair) =>
        !pair.IsBound ? null
        : GetPropertyValue<object>(pair) is not { } value ? null
        // Numbers and dates keep their own formats.
        : value is IFormattable ? value
        : Escape(value.ToString());
}
