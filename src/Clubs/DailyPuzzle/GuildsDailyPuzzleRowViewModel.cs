namespace Lexaloo.Clubs;

/// <summary>A row of the puzzle, with what the word counts in it.</summary>
public sealed class GuildsDailyPuzzleRowViewModel : ViewModelBase, IEventSubscriber<GuildsDailyPuzzleMovesUpdatedEvent>
{
    private int _row;

    /// <summary>The row, and the place in it.</summary>
    public IReadOnlyList<(int Row, int Place)> Tiles =>
        [.. Enumerable.Range(0, Game.Board?.Letters ?? 0).Select(place => (_row, place))];

    public GuildsDailyPuzzleBonusWordTile Bonus => Game.WordBonus(_row);

    public bool IsPast => _row < Game.CurrentActiveRowIndex || Game.IsComplete;

    private static GuildsDailyPuzzleGameModel Game => ModelRoot.GuildsDailyPuzzleManager.CurrentGame;

    public void OnEvent(GuildsDailyPuzzleMovesUpdatedEvent eventData) => NotifyPropertyChanged(nameof(IsPast));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _row = (int)data[0]!;
        base.InitializeInternal(parent, data);
        Events.Add<GuildsDailyPuzzleMovesUpdatedEvent>(this);
        NotifyEverything();
    }
}
