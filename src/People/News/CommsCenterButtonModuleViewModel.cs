namespace Lexaloo.People;

public sealed class CommsCenterButtonModuleViewModel : CommsCenterModuleViewModel<CommsButtonModuleDataModel>
{
    public string ButtonText => NewsTexts.Of(Module, "buttonText", Module.ButtonText);

    public bool IsMain => Module.ButtonColorType is null or "primary";

    public void OnButtonClicked() =>
        ModelRoot
            .CommsCenterUIManager.HandleButtonModuleClick(Module)
            .DoNotAwait(Log<CommsCenterButtonModuleViewModel>.Instance);

    protected override void Show()
    {
        NotifyPropertyChanged(nameof(ButtonText));
        NotifyPropertyChanged(nameof(IsMain));
        TellReady();
    }
}
