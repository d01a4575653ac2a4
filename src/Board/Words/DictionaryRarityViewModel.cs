namespace Lexaloo.Board;

public sealed class DictionaryRarityViewModel : ViewModelBase
{
    private DictionaryRarityModel? _model;

    public string Word => _model?.Word ?? "";

    public float Value => _model?.Value ?? 0;

    public bool IsHighlighted => _model?.IsHighlighted == true;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _model = (DictionaryRarityModel?)data[0];
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(Word));
        NotifyPropertyChanged(nameof(Value));
        NotifyPropertyChanged(nameof(IsHighlighted));
    }
}
