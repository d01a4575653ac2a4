/*
 * Shows one button of a news page, with text, size and colour taken from its module, and passes a
 * click to CommsCenterUIManager.
 */
namespace Lexaloo.People;

public sealed class CommsCenterButtonModuleViewModel : CommsCenterModuleViewModel<CommsButtonModuleDataModel>
{
    [Set, RequireField]
    public Label MainText { get; set; } = null!;

    [Set, RequireField]
    public Label OtherText { get; set; } = null!;

    public string ButtonText => NewsTexts.Of(Module, "buttonText", Module.ButtonText);

    /// <summary>
    /// A module without a colour type counts as main; any type other than "primary" gives the other
    /// look.
    /// </summary>
    public bool IsMain => Module.ButtonColorType is null or "primary";

    public void OnButtonClicked() =>
        ModelRoot
            .CommsCenterUIManager.HandleButtonModuleClick(Module)
            .DoNotAwait(Log<CommsCenterButtonModuleViewModel>.Instance);

    protected override void Show()
    {
        NotifyPropertyChanged(nameof(ButtonText));
        NotifyPropertyChanged(nameof(IsMain));
        if (Module.FontSize is { } size)
            MainText.Size = OtherText.Size = size;
        // The main one is white on its own colour.
        if (CommsCenterScreenViewModel.ColorOf(Module.TextColor) is { } color)
            OtherText.Color = color;
        // Comes last, when text, size and colour are in place.
        TellReady();
    }
}
