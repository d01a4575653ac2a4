namespace Lexaloo.Clubs;

/// <summary>A letter to write, in the colour of what is known of it.</summary>
public sealed class GuildsDailyPuzzleKeyboardKeyViewModel
    : ViewModelBase,
        IEventSubscriber<GuildsDailyPuzzleMovesUpdatedEvent>,
        IEventSubscriber<GuildsDailyPuzzleGameUpdatedEvent>
{
    private GuildsDailyPuzzleScreenViewModel? _screen;

    public string Key { get; private set; } = "";

    public int Points => Key == "" ? 0 : ModelRoot.GuildsDailyPuzzleManager.GetScoreForLetter(Key[0]);

    public GuildsDailyPuzzleMoveLetterState State =>
        Key == ""
            ? GuildsDailyPuzzleMoveLetterState.CurrentGuess
            : ModelRoot.GuildsDailyPuzzleManager.CurrentGame.StateOf(Key[0], _screen?.ShownRows ?? int.MaxValue);

    public void OnPressed() => _screen?.OnLetterPressed(Key);

    public void OnEvent(GuildsDailyPuzzleMovesUpdatedEvent eventData) => NotifyPropertyChanged(nameof(State));

    public void OnEvent(GuildsDailyPuzzleGameUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Key = (string)data[0]!;
        base.InitializeInternal(parent, data);
        _screen = RootDialogViewModel as GuildsDailyPuzzleScreenViewModel;
        Events.Add<GuildsDailyPuzzleMovesUpdatedEvent>(this);
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(this);
        NotifyEverything();
    }
}
