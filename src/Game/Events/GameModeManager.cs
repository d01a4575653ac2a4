/*
 * Builds the list of daily mode cards from the features that want one or whose day is still
 * awaited, in an order that an experiment can set. Login subscribes Update to challenges,
 * refreshes and each feature's IsDayKnown; Update finds the cards anew, stores them in _sections
 * and tells the listeners. Sections also searches by itself while the stored list is empty, so it
 * can be read before the first update.
 */
using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Events;

namespace Lexaloo.Game;

/// <summary>Decides which modes have a card now, and in which order.</summary>
public sealed class GameModeManager : InjectableBase, IGamesListFeature
{
    /// <summary>
    /// Used when the experiment gives no list. An empty list from the experiment isn't replaced by
    /// it and leaves no cards.
    /// </summary>
    private static readonly GameModeCardType[] DefaultGameModeOrdering =
    [
        GameModeCardType.ClubsDailyPuzzle,
        GameModeCardType.DailyWordPlay,
        GameModeCardType.Crosswords,
    ];

    private readonly ExvoManager _experiments;
    private readonly Func<IEnumerable<IGameModeFeature>> _features;
    private IReadOnlyList<GameModeCardData> _sections = [];

    /// <param name="features">Asked when they all exist.</param>
    public GameModeManager(ExvoManager experiments, Func<IEnumerable<IGameModeFeature>> features)
    {
        (_experiments, _features) = (experiments, features);
        Init(experiments);
    }

    /// <summary>Found anew as long as there are none.</summary>
    public IReadOnlyList<GameModeCardData> Sections => _sections is { Count: > 0 } ? _sections : _sections = Find();

    /// <summary>Each card has a line of its own.</summary>
    public bool IsOneColumn => _experiments.IsOn(ExvoOptimizations.GamelistOrderingV2, "one_column_enabled");

    public GamesListSectionType SectionType => GamesListSectionType.GameMode;

    /// <summary>One cell for all cards.</summary>
    public IReadOnlyList<object> Items => Sections.Count > 0 ? [this] : [];

    /// <summary>Names that nobody knows are passed over.</summary>
    private IEnumerable<GameModeCardType> GameModeOrdering =>
        _experiments
            .GetOptimization(ExvoOptimizations.GamelistOrderingV2)
            ?.GetJSONVariable<string[]>("game_mode_ordering")
            is { } names
            ? names
                .Select(static name => name.StringEnumOrDefault<GameModeCardType>())
                .Where(static type => type != GameModeCardType.None)
            : DefaultGameModeOrdering;

    protected override Task DoLogin()
    {
        // Passes the news on as the section's own event, which the next subscription answers with
        // Update.
        SessionEvents.Add<ChallengesUpdatedEvent>(static () =>
            GameEventBus.Instance.Dispatch(GameModeSectionNeedsUpdateEvent.Instance)
        );
        SessionEvents.Add<GameModeSectionNeedsUpdateEvent>(Update);
        SessionEvents.Add<WillPullToRefreshGamesEvent>(Update);
        // An awaited card has to become a real one or go once its day is known. The features are
        // listed once, at login.
        SessionEvents.Add(Update, [.. _features().Select(static feature => feature.IsDayKnown)]);
        Update();
        return Task.CompletedTask;
    }

    protected override void DoLogout() => _sections = [];

    private void Update()
    {
        // Reads the field, since the property would search when it is empty and hide the change
        // from none to some.
        var before = _sections.Count;
        _sections = Find();
        GameEventBus.Instance.Dispatch(GameModeSectionNeedsNotifyEvent.Instance);
        // The section in the games list grows with its cards.
        if (before != _sections.Count)
            GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
    }

    private GameModeCardData[] Find()
    {
        // Splits the features by whether they show a card; a side without features is an empty
        // sequence, not an error.
        var shown = _features().ToLookup(static feature => feature.ShouldShowGameModeCard, static feature => feature);
        var awaited = shown[false].Where(static feature => feature.IsDayKnown.IsAwaited).Select(TypeOf).ToHashSet();
        // The index is given after filtering, so it has no gaps. In the default order, with the
        // puzzle shown, no word play and crosswords awaited, the puzzle gets 0 and crosswords 1,
        // the latter as a kept place.
        return
        [
            .. GameModeOrdering
                .Where(type => awaited.Contains(type) || shown[true].Select(TypeOf).Contains(type))
                .Select((type, index) => new GameModeCardData(type, index, awaited.Contains(type))),
        ];

        static GameModeCardType TypeOf(IGameModeFeature feature) => feature.CardType;
    }
}
