/*
 * Shows a text in whichever of three labels fits its weight, and reports ready at once since it
 * starts no loading.
 */
namespace Lexaloo.People;

/// <summary>A text in one of three weights.</summary>
public sealed class CommsCenterTextModuleViewModel : CommsCenterModuleViewModel<CommsTextModuleDataModel>
{
    private const float FontDefaultSize = 19;

    [Set, RequireField]
    public Label Text300 { get; set; } = null!;

    [Set, RequireField]
    public Label Text500 { get; set; } = null!;

    [Set, RequireField]
    public Label Text700 { get; set; } = null!;

    protected override void Show()
    {
        // Other weights fall back to Text300: 600 does too, rather than going to a neighbour.
        var label = Module.FontWeight switch
        {
            500 => Text500,
            700 => Text700,
            _ => Text300,
        };
        // All three are set, so that just the chosen one is active whatever the template had.
        foreach (var one in (Label[])[Text300, Text500, Text700])
            one.Object.Active = one == label;
        label.Text = NewsTexts.Of(Module, "text", Module.Text);
        label.Size = Module.FontSize ?? FontDefaultSize;
        label.Align = Module.TextAlign switch
        {
            "left" or "justify" => Align.Left,
            "right" => Align.Right,
            _ => Align.Center,
        };
        // Without a readable colour the label keeps its own.
        if (CommsCenterScreenViewModel.ColorOf(Module.TextColor) is { } color)
            label.Color = color;
        TellReady();
    }
}
