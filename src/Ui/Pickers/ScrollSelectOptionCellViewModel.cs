namespace Lexaloo.Ui;

/// <summary>One of the texts that can be chosen.</summary>
public sealed class ScrollSelectOptionCellViewModel : ViewModelBase
{
    private string _option = "";
    private int _index;

    public string Option => _option;

    public int Index => _index;

    /// <summary>Brings it to the middle.</summary>
    public void OnTapped() => (RootDialogViewModel as PickerViewModelBase)?.Carousel.ScrollToPage(_index);

    /// <param name="data">The text, its place and what else a list tells its cells.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data[..2], out _option, out _index))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
