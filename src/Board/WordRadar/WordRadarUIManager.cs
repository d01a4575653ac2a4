/*
 * Feeds HelperUIManager the rules by which the word radar is introduced, offered and hinted at.
 * The constructor hands the base a test for an unused radar on a board with a word, and a lookup
 * of the offer schedule; Popups adds two entries to those of the base. The counts behind
 * introductions and offers live in the remote HeatMap model, so the overrides read and write them
 * there instead of in fields. The hint for a player who is behind takes its limits from an
 * experiment of its own, checked in ShouldRemind.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>Also reminds players who are behind that there is a good word.</summary>
public sealed class WordRadarUIManager : HelperUIManager
{
    private readonly IExvoManager _experiments;
    private readonly GameboardManager _gameboard;
    private readonly PowerupManager _powerups;
    private readonly WordRadarManager _radar;
    private readonly RemoteStorageFacade<RemoteStorageModel.HeatMap> _remote;

    /// <summary>
    /// The delegates passed to the base capture the constructor's parameters, because the fields
    /// can't be read in a base call and are not set until the body runs.
    /// </summary>
    public WordRadarUIManager(
        PowerupManager powerups,
        WordRadarManager radar,
        IExvoManager experiments,
        GameboardManager gameboard,
        RemoteStorageManager remoteStorage
    )
        : base(
            PowerupType.WordRadar,
            "HeatMapFtue",
            powerups,
            // On an empty board a word fits nowhere but in the middle.
            () => radar is { IsUsable: true, IsWordRadarActivated: false } && HasWord(gameboard),
            game => FindSchedule(experiments.GetOptimization(ExvoOptimizations.HeatMap), game)
        )
    {
        (_powerups, _radar, _experiments, _gameboard) = (powerups, radar, experiments, gameboard);
        _remote = remoteStorage.Facade<RemoteStorageModel.HeatMap>();
    }

    public override IEnumerable<PopupConfig> Popups =>
        [
            .. base.Popups,
            TellFree("TimedPowerupWordRadarFtue", () => _radar.IsUsable),
            Remind("WordRadarContextualTooltip", FindHint),
        ];

    /// <summary>On all devices of the player together.</summary>
    public override bool CanShowFtue =>
        base.CanShowFtue
        && _remote.Model.FtueSurfaceCount.Value
            < (
                _experiments.GetOptimization(ExvoOptimizations.HeatMap)?.GetOrDefaultVariable("ftue_surface_cap", 1)
                ?? 1
            );

    /// <summary>
    /// Counts before showing, so that CanShowFtue already sees the new number. With the default cap
    /// of 1, a count of 0 lets it show and a count of 1 stops it.
    /// </summary>
    public override void ShowFtueTooltip()
    {
        _remote.Model.FtueSurfaceCount.Value++;
        base.ShowFtueTooltip();
    }

    /// <summary>On all devices of the player together, like the hints.</summary>
    protected override OfferCount GetOfferCount(GameType game) =>
        FindCount(game) is { } count
            ? new((int)count.NumberOfMovesSinceAutoPrompt.Value, (int)count.CooldownIndex.Value)
            : new(0, 0);

    protected override void SetOfferCount(GameType game, OfferCount count)
    {
        // Modes that FindCount has no entry for drop the write, and GetOfferCount reads them as
        // zero moves and place zero.
        if (FindCount(game) is not { } stored)
            return;
        stored.NumberOfMovesSinceAutoPrompt.Value = count.MovesSinceOffer;
        stored.CooldownIndex.Value = count.Place;
    }

    /// <summary>
    /// False without a board state. The centre square stands for the whole board here, so nothing
    /// else is searched.
    /// </summary>
    private static bool HasWord(GameboardManager gameboard) =>
        gameboard.GameboardState is { Simulation: var simulation } && simulation.IsOccupied(simulation.CenterCoord);

    /// <summary>
    /// Null when the mode offers nothing more, when there is no experiment, or when its variable
    /// has no value for this mode.
    /// </summary>
    private static int[]? FindSchedule(ExvoResult? experiment, GameType game) =>
        GameMode.Of(game).OffersMore(experiment, "feat")
            ? experiment?.GetJSONVariable<ValuesByMode<int[]>>("cooldown_autoPrompt")?.Of(game)
            : null;

    /// <summary>
    /// Goes by the mode's Settings, not by the game type itself, so games whose modes share
    /// Settings share one count.
    /// </summary>
    private HeatMapAutoPromptInfo? FindCount(GameType game) =>
        GameMode.Of(game).Settings switch
        {
            GameType.Classic => _remote.Model.AutoPromptData.Classic,
            GameType.SoloSeries => _remote.Model.AutoPromptData.SoloChallenge,
            GameType.DailyChallenge => _remote.Model.AutoPromptData.DailyWordPlay,
            _ => null,
        };

    private string? FindHint() => ShouldRemind() ? "helper_hint_behind" : null;

    /// <summary>
    /// Gathers all it needs in one pattern chain, where the first missing model, switched-off flag
    /// or absent setting ends in false. An active timed radar or a zoomed-in board ends it too.
    /// </summary>
    private bool ShouldRemind()
    {
        if (
            _radar.WordRadarModel is not { } radar
            || _powerups.IsTimedPowerupActiveForCurrentGame(PowerupType.WordRadar)
            || _gameboard.GameboardState is not { IsZoomedIn: false, Simulation: var simulation }
            || _experiments.GetOptimization(ExvoOptimizations.ContextualPowerupsTooltip) is not { } experiment
            || !experiment.IsOn("word_radar_enabled")
            || experiment.GetJSONVariable<WordRadarContextualTooltipConfig>("word_radar") is not { } config
            || config.EnableGametype?.GetValueOrDefault(simulation.Game.GameType) is not { } game
            || config.ScoreDelta is not { } delta
        )
            return false;
        // Positive when the opponent is ahead, negative when the player leads.
        var lead = simulation.OpponentScore - simulation.LocalPlayerScore;
        var tilesLeft = simulation.RemainingTileCount + simulation.GetLocalPlayerTileRack().Tiles.Count;
        // A missing or negative tile limit means no limit. With a limit of 20, 13 remaining tiles
        // and 7 on the rack pass, while 14 and 7 don't. The lead must lie within MinScore and
        // MaxScore, both included, and the radar must have found enough words and a high enough
        // score.
        return (game.TileRemainingCount is not (>= 0 and var most) || tilesLeft <= most)
            && MoveUtils.GetLocalPlayerMoveCount(simulation) >= game.MinMoves
            && lead >= delta.MinScore
            && lead <= delta.MaxScore
            && radar.HighestScore >= config.WordradarScoreSuggestion
            && radar.NumberOfWordRadarMoves >= config.MinSuggestions;
    }
}
