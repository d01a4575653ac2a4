using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Board;

/// <summary>Also reminds players who are behind that there is a good word.</summary>
public sealed class WordRadarUIManager : HelperUIManager
{
    private readonly IExvoManager _experiments;
    private readonly GameboardManager _gameboard;
    private readonly PowerupManager _powerups;
    private readonly WordRadarManager _radar;
    private readonly RemoteStorageFacade<RemoteStorageModel.HeatMap> _remote;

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
            () => radar.IsUsable,
            () =>
                experiments
                    .GetOptimization(ExvoOptimizations.HeatMap)
                    ?.GetJSONVariable<ValuesByMode<int[]>>("cooldown_autoPrompt")
        )
    {
        (_powerups, _radar, _experiments, _gameboard) = (powerups, radar, experiments, gameboard);
        _remote = remoteStorage.Facade<RemoteStorageModel.HeatMap>();
    }

    public override IEnumerable<PopupConfig> Popups => [.. base.Popups, Remind("WordRadarContextualTooltip", FindHint)];

    /// <summary>On all devices of the player together.</summary>
    public override bool CanShowFtue =>
        base.CanShowFtue
        && _remote.Model.FtueSurfaceCount.Value
            < (
                _experiments.GetOptimization(ExvoOptimizations.HeatMap)?.GetOrDefaultVariable("ftue_surface_cap", 1)
                ?? 1
            );

    public override void ShowFtueTooltip()
    {
        _remote.Model.FtueSurfaceCount.Value++;
        base.ShowFtueTooltip();
    }

    private string? FindHint()
    {
        if (
            _radar is not { IsWordRadarActivated: false, WordRadarModel: { } model }
            || _powerups.GetRemainingUses(PowerupType.WordRadar) == 0
            || _gameboard.GameSimulation is not { } simulation
            || _experiments.GetOptimization(ExvoOptimizations.ContextualPowerupsTooltip) is not { } experiment
            || experiment.GetJSONVariable<WordRadarHintLimits>("word_radar") is not { } limits
            || limits.GameTypes?.Contains($"{simulation.Game.GameType}") != true
        )
            return null;
        var lead = simulation.OpponentScore - simulation.LocalPlayerScore;
        return lead >= limits.MinLead && lead <= limits.MaxLead && model.HighestScore >= limits.MinBestScore
            ? "helper_hint_behind"
            : null;
    }
}
