namespace Lexaloo.Board;

// A word clue also says which tiles make the word.
public sealed partial class TileViewModel : IEventSubscriber<WordClueVisibilityChangedEvent>
{
    public bool IsPartOfClue { get; private set; }

    public void OnEvent(WordClueVisibilityChangedEvent eventData)
    {
        IsPartOfClue =
            eventData.WordClueModel?.PieceMoves.Any(piece => piece.Tile.TileBagIndex == State.Tile?.TileBagIndex)
            == true;
        NotifyPropertyChanged(nameof(IsPartOfClue));
    }
}
