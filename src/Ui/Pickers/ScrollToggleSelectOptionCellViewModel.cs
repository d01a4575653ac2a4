namespace Lexaloo.Ui;

public sealed class ScrollToggleSelectOptionCellViewModel : ViewModelBase
{
    private ScrollMultiSelectViewModel.OptionsData? _optionData;

    public string Option => _optionData?.Option ?? "";

    public bool IsSelected => _optionData?.Selected == true;

    public void OnTapped()
    {
        if (_optionData is null)
            return;
        _optionData.Selected = !_optionData.Selected;
        if (_optionData.EnableHapticFeedback)
            ModelRoot.Find<HapticsManager>()?.Impact(0);
        NotifyPropertyChanged(nameof(IsSelected));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _optionData = (ScrollMultiSelectViewModel.OptionsData?)data[0];
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(Option));
        NotifyPropertyChanged(nameof(IsSelected));
    }
}
