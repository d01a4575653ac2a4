namespace Lexaloo.Ui;

/// <summary>One of the texts that can be chosen.</summary>
public sealed class ScrollSelectOptionCellViewModel : ViewModelBase
{
    private int _index;

    public string Option { get; private set; } = "";

    public bool IsSelected => Selector?.InitialSelectedIndex == _index;

    private ScrollSelectViewModel? Selector => RootDialogViewModel as ScrollSelectViewModel;

    public void OnTapped() => Selector?.Choose(_index);

    /// <param name="data">The text, and its place.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [string option, int index, ..])
            return;
        (Option, _index) = (option, index);
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(Option));
        NotifyPropertyChanged(nameof(IsSelected));
    }
}
