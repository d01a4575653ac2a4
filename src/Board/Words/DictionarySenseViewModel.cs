namespace Lexaloo.Board;

public sealed class DictionarySenseViewModel : ViewModelBase
{
    private DictionarySenseModel? _model;

    public bool IsHeading => _model?.Number is null;

    public string Number => $"{_model?.Number}.";

    public string Text => _model?.Text ?? "";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _model = (DictionarySenseModel?)data[0];
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(IsHeading));
        NotifyPropertyChanged(nameof(Number));
        NotifyPropertyChanged(nameof(Text));
    }
}
