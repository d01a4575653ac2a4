using System.Diagnostics.CodeAnalysis;
using Brisko.Core.QLogger;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;
using Lexaloo.Simulation.Rules;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation;

/// <summary>
/// The deterministic model of one game: it replays the game's record from an empty board, so that every device draws
/// the same tiles and reaches the same scores and checksums. A record that does not add up marks it out of sync.
/// </summary>
public sealed partial class GameSimulation
{
    public const int MaxPlayers = 2;

    // What stands in for the board of a game that has none: nothing can be placed on it.
    private static readonly GameSpec NoSpec = new(0, 0, default, 0, new Dictionary<Coord, BoardBonusTileType>());

    private readonly LoggerBase? _logger;
    private readonly MTRandInt32 _random = new();
    private readonly LetterBagState[] _tileRackForPlayers = new LetterBagState[MaxPlayers];
    private readonly int[] _playerScores = new int[MaxPlayers];
    private readonly int[] _strandedTilePoints = new int[MaxPlayers];
    private readonly List<MoveHistory> _moveHistories = [];
    private readonly List<TileBoostMove> _limitedTurnBoostedMoves = [];
    private List<SimulationRule> _gameRules = [];
    private bool _initialized;
    private bool _gameOver;
    private bool _isAutoResign;
    private int _playerWhoDeclined = -1;
    private int _playerWhoResigned = -1;
    private int _lastPartialMoveIndex = -1;
    private int _turnOfBoostCheck = -1;
    private int _gameModeVersion;

    /// <param name="locDictionary">
    /// The words of the game. A game with British tiles on American numbers takes the American dictionary.
    /// </param>
    /// <param name="tileBagLanguage">The alphabet that fills the bag: always the game's own.</param>
    public GameSimulation(
        IGameModel game,
        LocDictionary? locDictionary,
        LocLanguage? tileBagLanguage,
        LoggerBase? logger = null
    )
    {
        if (locDictionary is null || tileBagLanguage is null)
            throw new ArgumentException($"Cannot create simulation. Missing dictionary for {game.Id}");
        Game = game;
        LocDictionary = locDictionary;
        LocLanguage = locDictionary.GetLocLanguage();
        TileBagLanguage = tileBagLanguage;
        _logger = logger;
        ClearTable();
    }

    /// <summary>A simulation with the cached dictionary that the game takes. It still wants <see cref="Init"/>.</summary>
    public static GameSimulation Create(IGameModel game, LoggerBase? logger = null)
    {
        var dictionary = LocDictionaryCache.GetInstance(game.Language);
        var wordsLanguage = MoveUtils.ShouldApplyGBUSTileMapping(game) ? LocaleCode.EN : game.Language;
        return new GameSimulation(
            game,
            LocDictionaryCache.GetInstance(wordsLanguage),
            dictionary?.GetLocLanguage(),
            logger
        );
    }

    public IGameModel Game { get; }
    public LocDictionary LocDictionary { get; }

    /// <summary>The alphabet of the tiles on the board and in the racks.</summary>
    public LocLanguage LocLanguage { get; }

    public LocLanguage TileBagLanguage { get; }
    public GameSpec GameSpec { get; private set; } = NoSpec;
    public BoardState BoardState { get; private set; }
    public LetterBagState RemainingTileBag { get; private set; }
    public int PlayerCount { get; private set; } = MaxPlayers;
    public int UserWhoseTurnItIs { get; private set; }

    /// <summary>The checksum of the position after the last applied step.</summary>
    public int BoardChecksum { get; private set; }

    /// <summary>The last whole turn applied; -1 before the first.</summary>
    public int LastTurnIndex { get; private set; } = -1;

    /// <summary>The whole turns and power-up steps applied, less one.</summary>
    public int LastMoveIndex { get; private set; } = -1;

    /// <summary>Passes and swaps in a row.</summary>
    public int NonScoringMoveCount { get; private set; }

    public bool IsOutOfSync { get; set; }

    /// <summary>Why the simulation last changed; whoever changes it says so.</summary>
    public SimulationUpdateReason LastSimulationUpdateReason { get; set; }

    /// <summary>Every applied move and power-up step, the oldest first.</summary>
    public IReadOnlyList<MoveHistory> MoveHistories => _moveHistories;

    // British tiles lie on the board and in the racks under American numbers.
    private bool MapsBritishTiles => MoveUtils.ShouldApplyGBUSTileMapping(Game);

    /// <summary>Lays out the board of the record; nothing is replayed yet.</summary>
    public void Init()
    {
        PlayerCount = Math.Clamp(Game.Users.Count, 1, MaxPlayers);
        _gameRules = Game.GetGameRules(this);
        GameSpec = FindGameSpec();
        ClearTable();
        _initialized = false;
    }

    /// <summary>Returns to the position before the first move.</summary>
    public void Reset()
    {
        ClearTable();
        Array.Clear(_playerScores);
        Array.Clear(_strandedTilePoints);
        _moveHistories.Clear();
        _limitedTurnBoostedMoves.Clear();
        IsOutOfSync = _gameOver = _isAutoResign = false;
        LastTurnIndex = LastMoveIndex = _lastPartialMoveIndex = _turnOfBoostCheck = -1;
        _playerWhoDeclined = _playerWhoResigned = -1;
        UserWhoseTurnItIs = NonScoringMoveCount = _gameModeVersion = 0;

        _random.Seed(unchecked((uint)Game.RandomSeed));
        foreach (var rule in _gameRules.OfType<FixedTileBagRule>())
            rule.Restart();
        FillTileBag();
        AddTilesForPlayers();
        BoardChecksum = CalculateChecksum();
        _initialized = true;
    }

    [MemberNotNull(nameof(BoardState), nameof(RemainingTileBag))]
    private void ClearTable()
    {
        BoardState = new BoardState(GameSpec.Width, GameSpec.Height, LocLanguage);
        for (var player = 0; player < MaxPlayers; player++)
            _tileRackForPlayers[player] = new LetterBagState(LocLanguage);
        RemainingTileBag = new LetterBagState(TileBagLanguage);
    }

    private GameSpec FindGameSpec()
    {
        var spec = RelevantRules(SimulationRuleFeature.GameSpecSetUp)
            .Select(rule => rule.SetUpGameSpec(this))
            .FirstOrDefault(spec => spec is not null)
            ?? GameSpecUtils.GetDefaultGameSpec(Game.GameType);
        if (spec is null)
            LogError("Couldn't find a valid game spec for gameType:{0} & gameId:{1}", Game.GameType, Game.Id);
        return spec ?? NoSpec;
    }
}
