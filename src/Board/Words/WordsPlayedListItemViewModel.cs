namespace Lexaloo.Board;

public sealed class WordsPlayedListItemViewModel : ViewModelBase
{
    private WordsPlayedListItem? _item;

    public string Word => _item?.Word ?? "";

    public UserModel? User => _item?.UserModel;

    /// <summary>Of an opponent who has one on this board only.</summary>
    public AssetRef<object>? OpponentPicture =>
        User is { IsCurrentUser: false } && Game is { } game
            ? ModelRoot.GameUIManager.ModeOf(game.GameType).FindOpponentPicture(game)
            : null;

    public bool HasOpponentPicture => OpponentPicture is not null;

    /// <summary>That of the player.</summary>
    public CustomTileModel? TileStyle => User is null ? null : ModelRoot.CustomTilesManager.GetShownStyle(Game, User);

    public int Score => _item?.Score ?? 0;

    /// <summary>The others of a move stand below its main word, and share its points.</summary>
    public bool ShowAvatar => _item?.ShowAvatar == true;

    public bool ShowColorAccent => _item?.ShowColorAccent == true;

    private static GameModel? Game => ModelRoot.GameboardManager.GameSimulation?.Game as GameModel;

    public void OnWordSelected() => GameEventBus.Instance.Dispatch(new DictionaryWordSelectedEvent(_item?.Word));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _item = data[0] as WordsPlayedListItem ?? (data[0] as WordsPlayedSingularModel)?.Value;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(TileStyle));
        NotifyPropertyChanged(nameof(Word));
        NotifyPropertyChanged(nameof(User));
        NotifyPropertyChanged(nameof(OpponentPicture));
        NotifyPropertyChanged(nameof(HasOpponentPicture));
        NotifyPropertyChanged(nameof(Score));
        NotifyPropertyChanged(nameof(ShowAvatar));
        NotifyPropertyChanged(nameof(ShowColorAccent));
    }
}
