/*
 * Chooses one text for the line and announces it with the values it needs. Game, staged-move and
 * possible-move events all end in Update, which asks DescribeMove on the player's turn and falls
 * back to the number of letters left when that returns null. DescribeMove also sets Points and
 * Word, so Update clears them first and passes the points on to UpdateStrength afterwards. A
 * running _pass timer holds back the news that no move is possible. Initialization drops earlier
 * manager handlers before it adds them again, and OnDestroyed drops them for good.
 */
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>The line below the board: what the staged tiles are worth or why they can't be played, else what is left.</summary>
public sealed partial class WordStrengthMeterViewModel : ViewModelBase, IEventSubscriber<SimulationChangedEvent>
{
    private const string ClueBegun = "gb_clue_begun";
    private const string NoMoves = "gb_no_moves_status_bar";
    private const string NoMovesNorSwap = "gb_no_moves_but_pass";

    /// <summary>So long the player reads that the opponent has passed, before he is told that he can only do the same.</summary>
    private const float SecondsOfPass = 3;

    private GameboardState? _gameboardState;
    private Tween? _pass;
    /// <summary>
    /// Set by Update when DescribeMove had something to say; the public property is also true
    /// during the meter's demonstration.
    /// </summary>
    private bool _isAboutMove;

    [Set]
    public Color ValidWordColor { get; set; }

    [Set]
    public Color InvalidWordColor { get; set; }

    public string TextLocKey { get; private set; } = "";
    public int LettersLeft { get; private set; }

    /// <summary>Of a staged move that counts.</summary>
    public int Points { get; private set; }

    /// <summary>In the number of the points.</summary>
    public object? PointsNoun => LocMain.Noun("object.point", Points);

    /// <summary>In its colour.</summary>
    public string Word { get; private set; } = "";

    /// <summary>In which a refused word would have to be, where the player may have thought of another one.</summary>
    public string Language => LanguageOfWords.NameFor(_gameboardState?.Simulation.Game as GameModel);

    /// <summary>It's about the player's tiles, and not about the bag.</summary>
    public bool IsAboutMove => IsActivating || _isAboutMove;

    /// <summary>The player has to swap or pass.</summary>
    public bool ShouldAnimateText => TextLocKey is NoMoves or NoMovesNorSwap;

    public void OnEvent(SimulationChangedEvent eventData)
    {
        // The event may concern another game than the one on this board.
        if (eventData.Simulation != _gameboardState?.Simulation)
            return;
        if (
            eventData.Simulation is
            { IsLocalPlayersTurn: true, LastMoveHistory.MoveType: MoveType.Pass or MoveType.AutoPass }
        )
        {
            // A second pass starts the three seconds anew; without this the older timer would end
            // the wait too early.
            _pass?.Kill();
            _pass = Tweens
                .Call(SecondsOfPass, () =>
                {
                    // Must be cleared before Update, because DescribeMove keeps quiet about
                    // missing moves as long as _pass is set.
                    _pass = null;
                    Update();
                })
                .On(this);
        }
        Update();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameboardState>(data, out _gameboardState!))
            return;
        base.InitializeInternal(parent, data);
        // Must come before the handlers are added and _moments is replaced: a second
        // initialization would otherwise leave two handlers on each manager event and the old
        // _moments undisposed. The first time there is nothing to remove, which does no harm.
        Unsubscribe();
        Events.Add<GameboardStagedMoveUpdatedEvent>(Update);
        Events.Add<SimulationChangedEvent>(this);
        Events.Add<PossibleMovesChangedEvent>(Update);
        Events.Add<StickersFTUEToolTipEvent>(this);
        Events.Add<TooltipDismissEvent>(this);
        Events.Add<WordStrengthHintEvent>(this);
        Events.Add<WordStrengthMeterFtueEvent>(this);
        ModelRoot.WordStrengthManager.OnPossibleScoreUpdated += UpdateStrength;
        ModelRoot.WordStrengthManager.OnHiddenChanged += NotifyMeter;
        Events.Add(HandleActivated, ModelRoot.WordStrengthUIManager.OnActivated);
        _moments = new Moments(ModelRoot.RealtimeScheduler);
        _moments.Changed += HandleTime;
        NotifyPropertyChanged(nameof(ShouldShowStickersButton));
        if (ModelRoot.WordStrengthManager.IsEnabled)
            WordStrengthMeterTaxonomy.TrackWordStrengthButtonVisibleOnEntry(
                ModelRoot.WordStrengthManager.ActivationType
            );
        // Last, since it reaches NotifyMeter, which needs _moments to exist to be told of the
        // meter's end.
        Update();
    }

    protected override void OnDestroyed()
    {
        Unsubscribe();
        _slide?.Kill();
        base.OnDestroyed();
    }

    private void Unsubscribe()
    {
        // Looks the manager up with null checks, as the model may already be gone when the view is
        // destroyed.
        ModelRoot?.Find<WordStrengthManager>()?.OnPossibleScoreUpdated -= UpdateStrength;
        ModelRoot?.Find<WordStrengthManager>()?.OnHiddenChanged -= NotifyMeter;
        _moments?.Dispose();
    }

    private void Update()
    {
        var simulation = _gameboardState!.Simulation;
        LettersLeft = simulation.RemainingTileCount;
        (Points, Word) = (0, "");
        // On the opponent's turn the staged tiles are not judged, and the line counts letters.
        var text = simulation.IsLocalPlayersTurn ? DescribeMove() : null;
        _isAboutMove = text is not null;
        TextLocKey = text
            ?? LettersLeft switch
            {
                0 => "gb_letters_left_none",
                1 => "gb_letters_left_singular",
                _ => "gb_letters_left_plural",
            };
        NotifyPropertyChanged(nameof(IsAboutMove));
        NotifyPropertyChanged(nameof(ShouldAnimateText));
        NotifyPropertyChanged(nameof(LettersLeft));
        NotifyPropertyChanged(nameof(Points));
        NotifyPropertyChanged(nameof(PointsNoun));
        NotifyPropertyChanged(nameof(Word));
        NotifyPropertyChanged(nameof(Language));
        NotifyPropertyChanged(nameof(TextLocKey));
        // Reads Points, so it has to follow DescribeMove.
        UpdateStrength();
        NotifyPropertyChanged(nameof(ShouldEnableWsmButton));
        // The hint is about the word that lay there.
        if (Points == 0 && MeterHint.TooltipAction == TooltipAction.Show)
            HideMeterHint();
    }

    /// <returns>None while no tiles lie on the board, or nobody knows their word.</returns>
    private string? DescribeMove()
    {
        // Comes before any look at the staged tiles, so with no possible move their placement
        // isn't judged. If PossibleMoves is null the pattern fails and the tiles are examined as
        // usual. Right after a pass null is returned, and the line counts letters until the timer
        // ends.
        if (ModelRoot.WordFinderManager.PossibleMoves is { Moves.Count: 0 })
            return _pass is not null ? null
                : _gameboardState!.HasEnoughTilesInBagToSwap(0) ? NoMoves
                : NoMovesNorSwap;
        if (_gameboardState!.IsOnlyFirstTileLaid)
            return ClueBegun;
        var placement = _gameboardState.GetStagedMoveState();
        if (placement == StagedMoveState.ErrorNoTilesPlayed)
            return null;
        // The placement is settled before the words are checked, so a misplaced move gets the text
        // for its placement even if its word is wrong too.
        if (placement != StagedMoveState.ValidPlacement)
            return placement.GetShortLocKey();
        if (_gameboardState.IsWordUnfinished)
            return null;
        // Names the first refused word, however many there are. Points stays 0, which also keeps
        // the strength bar away unless its demonstration is running.
        if (_gameboardState.GetInvalidWords() is [var invalid, ..])
        {
            Word = Paint(invalid, InvalidWordColor);
            return Language == "" ? "gb_bad_word_1_short" : "gb_bad_word_language_short";
        }
        Points = _gameboardState.GetStagedMoveScore();
        Word = Paint(_gameboardState.GetStagedMainWord(), ValidWordColor);
        return "gb_move_placed_footer";
    }

    /// <summary>
    /// Two hex digits for each channel, without alpha: 255, 128, 0 becomes #FF8000.
    /// </summary>
    private static string Paint(string word, Color color) =>
        $"<color=#{color.R:X2}{color.G:X2}{color.B:X2}>{word}</color>";
}
