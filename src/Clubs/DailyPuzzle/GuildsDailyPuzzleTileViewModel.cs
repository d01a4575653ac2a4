namespace Lexaloo.Clubs;

/// <summary>A letter of a row, or the place for one.</summary>
public sealed class GuildsDailyPuzzleTileViewModel : ViewModelBase
{
    private int _row;
    private int _place;
    private GuildsDailyPuzzleScreenViewModel? _screen;
    private PuzzleTileLook _shown;
    private bool _hasJumped;

    /// <summary>A letter that stands for itself, outside of the puzzle.</summary>
    private string? _letter;

    public PuzzleTileLook Look { get; private set; }

    public string Letter => _letter ?? (TextOf(_row) is { } text && _place < text.Length ? $"{text[_place]}" : "");

    public string Points =>
        Letter is { Length: > 0 } letter ? $"{ModelRoot.GuildsDailyPuzzleManager.GetScoreForLetter(letter[0])}" : "";

    /// <summary>Shows on the row that is written next.</summary>
    public string Bonus =>
        Letter == "" && _row == Game.CurrentActiveRowIndex && !Game.IsComplete
            ? Game.LetterMultiplier(_row, _place) switch
            {
                2 => LocMain.Text("square_dl"),
                3 => LocMain.Text("square_tl"),
                _ => "",
            }
            : "";

    /// <summary>It has just been judged.</summary>
    public bool Turns { get; private set; }

    /// <summary>It has just been written.</summary>
    public bool Pops { get; private set; }

    /// <summary>It is part of the word that has just been found.</summary>
    public bool Jumps { get; private set; }

    private static GuildsDailyPuzzleGameModel Game => ModelRoot.GuildsDailyPuzzleManager.CurrentGame;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data[0] is (int row, int place))
            (_row, _place) = (row, place);
        else
            _letter = (string)data[0]!;
        base.InitializeInternal(parent, data);
        _screen = RootDialogViewModel as GuildsDailyPuzzleScreenViewModel;
        Events.Add<GuildsDailyPuzzleMovesUpdatedEvent>(Update);
        Events.Add<GuildsDailyPuzzleCurrentGuessChangedEvent>(Update);
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(Update);
        _shown = FindLook();
        Update();
    }

    private static string? TextOf(int row) =>
        row < Game.Guesses.Count ? Game.Guesses[row]
        : row == Game.Guesses.Count ? Game.CurrentGuess
        : null;

    private PuzzleTileLook FindLook() =>
        _letter is not null ? PuzzleTileLook.Right
        : Letter == "" ? PuzzleTileLook.Empty
        : _row >= Game.Guesses.Count || _place >= (_screen?.ShownLetters(_row) ?? int.MaxValue) ? PuzzleTileLook.Written
        : PuzzleRules.Judge(Game.Guesses[_row], Game.Board?.WinningWord ?? "")[_place] switch
        {
            GuildsDailyPuzzleMoveLetterState.Correct => PuzzleTileLook.Right,
            GuildsDailyPuzzleMoveLetterState.IncorrectPosition => PuzzleTileLook.Elsewhere,
            _ => PuzzleTileLook.Wrong,
        };

    private void Update()
    {
        Look = FindLook();
        Turns = _shown == PuzzleTileLook.Written && Look > PuzzleTileLook.Written;
        Pops = _shown == PuzzleTileLook.Empty && Look == PuzzleTileLook.Written;
        var hasJumped = _screen?.HasJumped(_row, _place) == true;
        Jumps = hasJumped && !_hasJumped;
        (_shown, _hasJumped) = (Look, hasJumped);
        NotifyEverything();
    }
}
