namespace Lexaloo.Clubs;

/// <summary>A row of the puzzle, with what the word counts in it.</summary>
public sealed class GuildsDailyPuzzleRowViewModel
    : ViewModelBase,
        IEventSubscriber<GuildsDailyPuzzleMovesUpdatedEvent>,
        IEventSubscriber<GuildsDailyPuzzleGameUpdatedEvent>
{
    /// <summary>Counted from the top.</summary>
    public int Row { get; private set; }

    /// <summary>The row, and the place in it.</summary>
    public IReadOnlyList<(int Row, int Place)> Tiles =>
        [.. Enumerable.Range(0, Game.Board?.Letters ?? 0).Select(place => (Row, place))];

    public GuildsDailyPuzzleBonusWordTile Bonus => Game.WordBonus(Row);

    /// <summary>In the end, only the row that has found the word shines.</summary>
    public bool IsPast => Row < Game.CurrentActiveRowIndex || Game.IsComplete && Row != Game.CurrentActiveRowIndex;

    /// <summary>Points at the first row that the player has ever bought.</summary>
    public TooltipData DesperateBuyTooltip { get; private set; } = TooltipData.Hide;

    private static GuildsDailyPuzzleGameModel Game => ModelRoot.GuildsDailyPuzzleManager.CurrentGame;

    public void OnEvent(GuildsDailyPuzzleMovesUpdatedEvent eventData) => NotifyPropertyChanged(nameof(IsPast));

    /// <summary>The next day may have another board.</summary>
    public void OnEvent(GuildsDailyPuzzleGameUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out int row))
            return;
        Row = row;
        base.InitializeInternal(parent, data);
        Events.Add<GuildsDailyPuzzleMovesUpdatedEvent>(this);
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(this);
        if (
            Game is { HasUsedDesperateBuy: true, IsComplete: false }
            && Row == Game.Board?.Guesses - 1
            && ModelRoot.GuildsDailyPuzzleManager.MarkDesperateBuySeen()
        )
            DesperateBuyTooltip = TooltipData.Show();
        NotifyEverything();
    }
}
