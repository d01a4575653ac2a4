/*
 * Finds a word for the player to play and a better one to sell on top, and shows either on the
 * board. ReadSettings fills _choice, Find turns it into the two clues, and the rest of the class
 * reads them through Found. Using or buying one stores the turn in the game's data, and Show then
 * picks the word by that turn and sends an event that others draw from. So the turn must be stored
 * before Show is called. The average score is stored along with it, so that a later search can
 * find the same word.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Board;

/// <summary>Shows the player a word that he can play.</summary>
public sealed class WordClueManager
    : WordHelperManager<WordClueManager.Clues>,
        IEventSubscriber<WordRadarVisibilityChangedEvent>,
        IEventSubscriber<GamesUpdatedEvent>
{
    private static readonly WordClueBotConfig DefaultBotConfig = new(90, 35, 1);

    /// <summary>In points. Nobody pays for a better word that brings hardly more.</summary>
    private const int LeastGain = 5;

    private readonly IExvoManager _experiments;
    private readonly PowerupManager _powerups;
    private readonly GameboardManager _gameboard;
    private readonly GamesManager _games;
    private readonly PlayerStatsManager _playerStats;
    private readonly DictionaryFolder _dictionaries;
    private readonly Func<WordFinderManager> _finder;

    /// <summary>
    /// Holds the defaults and an average of 0 until ReadSettings puts the real settings in.
    /// </summary>
    private Choice _choice = new(DefaultBotConfig, DefaultBotConfig, 0);

    public WordClueManager(
        IExvoManager experiments,
        PowerupManager powerups,
        GameboardManager gameboard,
        GamesManager games,
        PlayerStatsManager playerStats,
        DictionaryFolder dictionaries,
        Func<WordFinderManager> finder
    )
        : base(PowerupModelsReadyDisabler.WordClueModel, powerups, gameboard)
    {
        (_experiments, _powerups, _gameboard) = (experiments, powerups, gameboard);
        (_games, _playerStats, _dictionaries, _finder) = (games, playerStats, dictionaries, finder);
        Init(powerups, gameboard, games, playerStats);
    }

    /// <summary>For the position on the board; none while nobody knows one.</summary>
    public WordClueModel? WordClue => Found?.Clue;

    /// <summary>A better word.</summary>
    public WordClueModel? WordClueSupercharge => Found?.Better;

    public bool IsWordClueHintsVisible { get; private set; }

    public string? WordCluePlusPackageId => _gameboard.Mode?.NamePackage("lxo3_vision_plus");

    public bool IsWordCluePowerUsedThisTurn =>
        _gameboard.IsPlayersTurn(_gameboard.Game?.GameData.LastWordclueMoveIndex);

    public bool IsWordClueSuperchargeUsedThisTurn =>
        _gameboard.IsPlayersTurn(_gameboard.Game?.GameData.LastWordclueSuperchargeMoveIndex);

    /// <summary>
    /// Offered on top of a plain clue used this turn, as long as the better word hasn't been bought
    /// too. A negative price rules the offer out; a price of 0 does not.
    /// </summary>
    public bool IsWordClueSuperchargeAvailable =>
        IsWordCluePowerUsedThisTurn
        && !IsWordClueSuperchargeUsedThisTurn
        && WordClueSupercharge is not null
        && _gameboard.Mode?.OffersMore(_experiments.GetOptimization(ExvoOptimizations.WordFinderTuning), "wc_plus")
            == true
        && _powerups.GetUpgradeCost(WordCluePlusPackageId) >= 0;

    /// <summary>Shows the better word for coins, and lays its first tile.</summary>
    public async Task<PowerupUse> AttemptPurchaseWordClueSuperchargePowerupAsync()
    {
        if (
            !IsWordClueSuperchargeAvailable
            || Found is not { Clue: { } clue, Better: { } better }
            || _gameboard is not { GameboardState: { } state, Game: { } game }
        )
            return PowerupUse.NotNow;
        // Taken before the wait, in which the turn or the game on the board may change: the
        // purchase belongs to the turn it was made in.
        var turn = game.CurrentMoveIndex;
        var use = await _powerups.UseOrBuyUpgrade(PowerupType.WordClue, WordCluePlusPackageId);
        if (use != PowerupUse.Used)
            return use;
        WordClueTaxonomy.TrackWordClueSuperchargeUse();
        WordClueTaxonomy.TrackWordClueSuperchargeUpgradeStats(clue, better);
        // Must precede Show, which picks the better word by this index.
        game.GameData.LastWordclueSuperchargeMoveIndex = turn;
        _games.KeepHelpedTurn(game);
        // The purchase is recorded either way, but another board or another word by now means
        // there is nothing right to show.
        if (_gameboard.GameboardState != state || better != WordClueSupercharge)
            return use;
        // The player's own staged tiles go back first, so that the clue's tile starts a new move.
        state.RecallTiles(isLocalPlayerAction: true);
        Show(isVisible: true, isNew: true);
        // Without a blank the tile comes from the score, so it is the same one each time: 23
        // points and 5 pieces give index 3. ToggleWordClueActiveOnGameboard and GetBlankLetterAt
        // rely on getting that same tile.
        state.LayFirstTile(GetFirstTile(better));
        return use;
    }

    /// <summary>Spends one, or buys it, and shows the word.</summary>
    public async Task<PowerupUse> UseWordCluePowerupAndActivateAsync()
    {
        if (WordClue is not { } clue || _gameboard is not { GameboardState: { } state, Game: { } game })
            return PowerupUse.NotNow;
        // Both are read before the wait. ReadSettings may replace _choice meanwhile, and the
        // average kept has to be the one that led to this word.
        var (turn, average) = (game.CurrentMoveIndex, _choice.AverageMoveScore);
        var isFree = _powerups.IsTimedPowerupActiveForCurrentGame(PowerupType.WordClue);
        // Has to be asked before UseOrBuy, which can change the number left. No timed powerup and
        // fewer than one use left means that this clue is bought.
        var isBought = !isFree && _powerups.GetRemainingUses(PowerupType.WordClue) < 1;
        var use = await _powerups.UseOrBuy(PowerupType.WordClue);
        if (use != PowerupUse.Used)
            return use;
        if (isFree)
            TimedPowerupTaxonomy.TrackUsed(PowerupType.WordClue);
        else
            WordClueTaxonomy.TrackWordClueUse();
        if (isBought)
            WordClueTaxonomy.TrackWordClueSpend(clue.Score);
        // Stored even if the player has moved on to another board, since the clue is already spent
        // on this game.
        KeepClue(game, turn, average);
        if (_gameboard.GameboardState != state)
            return use;
        state.RecallTiles(isLocalPlayerAction: true);
        Show(isVisible: true);
        return use;
    }

    /// <summary>Shows the word without spending a clue.</summary>
    public void ActivateWordClue()
    {
        if (WordClue is null || _gameboard.Game is not { } game)
            return;
        // Recorded like a spent clue, so the word can be hidden and shown again for the rest of
        // the turn.
        KeepClue(game, game.CurrentMoveIndex, _choice.AverageMoveScore);
        _gameboard.GameboardState?.RecallTiles(isLocalPlayerAction: true);
        Show(isVisible: true);
    }

    /// <summary>Who has taken back the first tile of the better word has paid for it, and gets it again.</summary>
    public void ToggleWordClueActiveOnGameboard()
    {
        // A visible word is hidden; a hidden one comes back if a clue was used this turn.
        Show(IsWordCluePowerUsedThisTurn && !IsWordClueHintsVisible);
        if (
            IsWordClueHintsVisible
            && IsWordClueSuperchargeUsedThisTurn
            && WordClueSupercharge is { } better
            && _gameboard.GameboardState is { IsMoveStaged: false } state
        )
            state.LayFirstTile(GetFirstTile(better));
    }

    /// <summary>The two never show together.</summary>
    public void OnEvent(WordRadarVisibilityChangedEvent eventData)
    {
        // An event without a model means that the radar was hidden, and leaves the clue as it is.
        if (eventData.WordRadarModel is not null && IsWordClueHintsVisible)
            Show(isVisible: false);
    }

    /// <summary>Who has paid for a word on another device gets the same one here.</summary>
    public void OnEvent(GamesUpdatedEvent eventData)
    {
        // A new search is needed when the game on the board was updated, a clue was used this
        // turn, and the stored average differs from the one here: 21.5 against 18 searches again.
        // No stored average counts as equal.
        if (
            _gameboard is not { Game: { } game, GameSimulation: { } simulation }
            || !eventData.Games.Contains(game)
            || !IsWordCluePowerUsedThisTurn
            || (game.GameData.AverageWordScore ?? _choice.AverageMoveScore) == _choice.AverageMoveScore
        )
            return;
        // Has to come before the new search, because Find takes its average from _choice.
        ReadSettings(simulation);
        _finder().SearchAgain();
    }

    /// <summary>The letter of the blank that was laid there with the better word; none elsewhere.</summary>
    public byte? GetBlankLetterAt(Coord square) =>
        IsWordClueSuperchargeUsedThisTurn
        && WordClueSupercharge is { } better
        && GetFirstTile(better) is { Tile: { IsBlankTile: true } blank } first
        && first.Coord == square
            ? blank.LetterIndex
            : null;

    protected override void InitializeDefaults() => IsWordClueHintsVisible = false;

    protected override void InitializeInternal()
    {
        base.InitializeInternal();
        Events.Add<WordRadarVisibilityChangedEvent>(this);
        Events.Add<GamesUpdatedEvent>(this);
    }

    protected override void ReadSettings(GameSimulation simulation) =>
        _choice = new(
            ReadConfig("bot_config"),
            ReadConfig("plus_bot_config"),
            // He has paid for a word, and finds the same one when he comes back.
            (IsWordCluePowerUsedThisTurn ? _gameboard.Game?.GameData.AverageWordScore : null)
                ?? _playerStats.GetLoggedInUserAverageMoveScore()
        );

    protected override Clues? Find(GameSimulation simulation, AllMovesCollector moves)
    {
        // One Choice serves both searches, even if ReadSettings replaces the field in between.
        var choice = _choice;
        var impolite = _dictionaries.ImpoliteWordsOf(simulation.Game.Language);
        var known = FindKnown(simulation);
        if (FindClue(choice.Config) is not { } clue)
            return null;
        var better = FindClue(choice.BetterConfig);
        // With a clue of 20 points, a better word of 24 is dropped and one of 25 is kept. If none
        // was found the comparison with null is false, so Better is null as well.
        return new(clue, better?.Score >= clue.Score + LeastGain ? better : null);

        // Nobody guesses a word that only the dictionary knows, so another one for about as many points is shown.
        WordClueModel? FindClue(WordClueBotConfig config)
        {
            // The config's word sets the score to aim for, and the known word nearest to it is
            // shown. For 30 points and known words of 33, 28 and 12 the distances are 3, 2 and 18,
            // so the one of 28 is taken. With no known words MinBy gives null and the found word
            // stays.
            var found = WordClueModel.Find(simulation, moves, config, choice, impolite);
            return found is not null && known.MinBy(move => Math.Abs(move.Score - found.Score)) is { } alike
                ? found with
                {
                    PieceMoves = alike.TileMoves,
                    Score = alike.Score,
                }
                : found;
        }
    }

    /// <returns>Moves of words that most people know, the best first. None where a language has no list of them.</returns>
    private static List<PossibleMove> FindKnown(GameSimulation simulation)
    {
        // Collects apart from the moves handed to Find, which come from the whole dictionary.
        // Without a word list for the language it stays empty, and FindClue keeps its own word.
        var moves = new AllMovesCollector();
        var language = simulation.LocLanguage.LanguageCode;
        if (LocDictionaryCache.GetSubsetInstance(language, LocDictionary.OpponentWords) is { } words)
            simulation.GetAllPossibleMoves(moves, simulation.LocalPlayerIndex, words);
        return moves.Moves;
    }

    protected override void Show(bool isVisible) => Show(isVisible, isNew: false);

    /// <summary>
    /// Turn and average are stored together: ReadSettings goes back to this average as long as the
    /// turn is the one the clue was used in.
    /// </summary>
    private void KeepClue(GameModel game, int turn, float average)
    {
        (game.GameData.LastWordclueMoveIndex, game.GameData.AverageWordScore) = (turn, average);
        _games.KeepHelpedTurn(game);
    }

    private void Show(bool isVisible, bool isNew)
    {
        // A bought word that the search no longer finds falls back to the plain clue instead of
        // showing nothing.
        var isBetter = IsWordClueSuperchargeUsedThisTurn && WordClueSupercharge is not null;
        var shown =
            !isVisible ? null
            : isBetter ? WordClueSupercharge
            : WordClue;
        // Set before the event goes out, so that a handler asking for it gets the new state. It
        // stays false if a word was wanted but none is known.
        IsWordClueHintsVisible = shown is not null;
        if (shown is not null)
            WordClueTaxonomy.TrackWordClueActivated(shown.Score);
        // Also sent with no word, which is how the lights on the board are told to go out.
        GameEventBus.Instance.Dispatch(new WordClueVisibilityChangedEvent(shown, isBetter, isNew));
    }

    protected override (int? Turn, int? PlusTurn) TurnsOf(GameDataModel game) =>
        (game.LastWordclueMoveIndex, game.LastWordclueSuperchargeMoveIndex);

    protected override void ForgetTurns(GameDataModel game) =>
        game.LastWordclueMoveIndex = game.LastWordclueSuperchargeMoveIndex = -1;

    protected override void TrackWordPlayed(Clues found, MoveHistory move, bool isPlus)
    {
        // Even with the upgrade there may be no better word, and the move is then compared with
        // the plain clue. It counts as following the clue just if the clue was visible at the
        // time.
        var better = isPlus ? found.Better : null;
        WordClueTaxonomy.TrackWordClueWordPlayed(
            found.Clue,
            better,
            IsWordClueHintsVisible && (better ?? found.Clue).IsWordClueMove(move.PieceMoves)
        );
    }

    /// <summary>
    /// Falls back to the default if the optimization or the variable is missing, so the search has
    /// a config in any case.
    /// </summary>
    private WordClueBotConfig ReadConfig(string variable) =>
        _experiments.GetOptimization(ExvoOptimizations.WordFinderTuning)?.GetJSONVariable<WordClueBotConfig>(variable)
        ?? DefaultBotConfig;

    /// <summary>A blank, if the word needs one: its letter is the hardest to find.</summary>
    private static TileMove GetFirstTile(WordClueModel clue) =>
        clue.PieceMoves.FirstOrDefault(static piece => piece.Tile.IsBlankTile)
        ?? clue.PieceMoves[clue.Score % clue.PieceMoves.Count];

    /// <param name="Better">Scores more than the first.</param>
    public sealed record Clues(WordClueModel Clue, WordClueModel? Better);

    /// <summary>
    /// Also stands in for the player's statistics when handed to WordClueModel.Find, which
    /// therefore gets the average fixed here, possibly a stored one, and not the current one.
    /// </summary>
    private sealed record Choice(WordClueBotConfig Config, WordClueBotConfig BetterConfig, float AverageMoveScore)
        : IPlayerStatsManager
    {
        public float? GetLoggedInUserAverageMoveScore() => AverageMoveScore;
    }
}
