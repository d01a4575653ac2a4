/*
 * Colours one key by what the guesses and Foresight tell of its letter, and passes presses on to
 * the screen. Both events lead to Show, which remembers the state it has shown, so that the next
 * update can tell whether the key turns.
 */
namespace Lexaloo.Clubs;

/// <summary>A letter to write, in the colour of what is known of it.</summary>
public sealed class GuildsDailyPuzzleKeyboardKeyViewModel
    : ViewModelBase,
        IEventSubscriber<GuildsDailyPuzzleMovesUpdatedEvent>,
        IEventSubscriber<GuildsDailyPuzzleGameUpdatedEvent>
{
    private GuildsDailyPuzzleScreenViewModel? _screen;

    /// <summary>None before the puzzle is there.</summary>
    private GuildsDailyPuzzleMoveLetterState? _shown;

    public string Key { get; private set; } = "";

    public int Points => Key == "" ? 0 : ModelRoot.GuildsDailyPuzzleManager.GetScoreForLetter(Key[0]);

    /// <summary>
    /// Guesses count only up to the rows the screen shows, or all of them without a screen.
    /// Foresight moves count at once.
    /// </summary>
    public GuildsDailyPuzzleMoveLetterState State =>
        Key == ""
            ? GuildsDailyPuzzleMoveLetterState.CurrentGuess
            : ModelRoot.GuildsDailyPuzzleManager.CurrentGame.StateOf(Key[0], _screen?.ShownRows ?? int.MaxValue);

    /// <summary>Foresight has just shown that it isn't in the word.</summary>
    public bool Turns { get; private set; }

    public void OnPressed() => _screen?.OnLetterPressed(Key);

    public void OnEvent(GuildsDailyPuzzleMovesUpdatedEvent eventData) => Show(turns: false);

    /// <summary>
    /// Compared before Show overwrites _shown. A letter that goes from CurrentGuess to NotFound
    /// turns; one that was null, because the board has only now come, doesn't.
    /// </summary>
    public void OnEvent(GuildsDailyPuzzleGameUpdatedEvent eventData) =>
        Show(
            turns: (_shown, State)
                is (GuildsDailyPuzzleMoveLetterState.CurrentGuess, GuildsDailyPuzzleMoveLetterState.NotFound)
        );

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Has to be there before Show, since State looks up this letter.
        Key = (string)data[0]!;
        base.InitializeInternal(parent, data);
        _screen = RootDialogViewModel as GuildsDailyPuzzleScreenViewModel;
        Events.Add<GuildsDailyPuzzleMovesUpdatedEvent>(this);
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(this);
        Show(turns: false);
    }

    private void Show(bool turns)
    {
        (_shown, Turns) = (ModelRoot.GuildsDailyPuzzleManager.CurrentGame.Board is null ? null : State, turns);
        NotifyEverything();
    }
}
