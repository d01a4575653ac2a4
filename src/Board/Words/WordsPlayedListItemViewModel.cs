namespace Lexaloo.Board;

public sealed class WordsPlayedListItemViewModel : ViewModelBase
{
    private WordsPlayedListItem? _item;

    public string Word => _item?.Word ?? "";

    public UserModel? User => _item?.UserModel;

    /// <summary>That of the player.</summary>
    public CustomTileModel? TileStyle =>
        User is null
            ? null
            : ModelRoot.CustomTilesManager.GetShownStyle(
                ModelRoot.GameboardManager.GameSimulation?.Game as GameModel,
                User
            );

    public int Score => _item?.Score ?? 0;

    /// <summary>The others of a move stand below its main word, and share its points.</summary>
    public bool ShowAvatar => _item?.ShowAvatar == true;

    public bool ShowColorAccent => _item?.ShowColorAccent == true;

    public void OnWordSelected() => GameEventBus.Instance.Dispatch(new DictionaryWordSelectedEvent(_item?.Word));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _item = data[0] as WordsPlayedListItem ?? (data[0] as WordsPlayedSingularModel)?.Value;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(TileStyle));
        NotifyPropertyChanged(nameof(Word));
        NotifyPropertyChanged(nameof(User));
        NotifyPropertyChanged(nameof(Score));
        NotifyPropertyChanged(nameof(ShowAvatar));
        NotifyPropertyChanged(nameof(ShowColorAccent));
    }
}
