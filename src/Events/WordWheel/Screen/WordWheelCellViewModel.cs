namespace Lexaloo.Events;

public sealed class WordWheelCellViewModel : ViewModelBase
{
    private WheelCell? _cell;

    public string Letter => _cell?.Letter ?? "";

    public bool IsSquare => _cell?.Letter is not null;

    public bool IsFilled => Letter != "";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _cell = (WheelCell)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
