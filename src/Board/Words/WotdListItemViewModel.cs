namespace Lexaloo.Board;

public sealed class WotdListItemViewModel : ViewModelBase
{
    private WotdListItem? _item;

    public string Word => _item?.Word ?? "";

    /// <summary>As the player's language writes it: "December 23".</summary>
    public string Date => _item?.Date.ToString("M", StringFormatUtility.Culture) ?? "";

    public bool ShowColorAccent => _item?.ShowColorAccent == true;

    public void OnWordSelected() => GameEventBus.Instance.Dispatch(new DictionaryWordSelectedEvent(_item?.Word));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _item = (data[0] as DictionaryWordListModel)?.Value;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(Word));
        NotifyPropertyChanged(nameof(Date));
        NotifyPropertyChanged(nameof(ShowColorAccent));
    }
}
