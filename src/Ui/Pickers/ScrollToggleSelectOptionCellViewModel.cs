namespace Lexaloo.Ui;

/// <summary>One of the texts of which several can be chosen.</summary>
public sealed class ScrollToggleSelectOptionCellViewModel : ViewModelBase
{
    private ScrollMultiSelectViewModel.OptionsData? _optionData;
    private int _index;

    public string Option => _optionData?.Option ?? "";

    public int Index => _index;

    public bool IsSelected => _optionData?.Selected == true;

    public void OnTapped()
    {
        if (_optionData is null)
            return;
        _optionData.Selected = !_optionData.Selected;
        NotifyPropertyChanged(nameof(IsSelected));
    }

    /// <param name="data">The option, its place and what else a list tells its cells.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data[..2], out _optionData, out _index))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
