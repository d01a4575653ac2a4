using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Ui;

namespace Lexaloo.Board;

/// <summary>Also reminds players of new tiles when theirs hardly make words.</summary>
public sealed class SwapPlusUIManager : HelperUIManager
{
    private readonly IExvoManager _experiments;
    private readonly GameboardManager _gameboard;
    private readonly SwapPlusManager _swaps;

    public SwapPlusUIManager(
        PowerupManager powerups,
        SwapPlusManager swaps,
        IExvoManager experiments,
        GameboardManager gameboard
    )
        : base(
            PowerupType.SwapPlus,
            "SwapPlusFtue",
            powerups,
            () => swaps.IsUsable,
            () =>
                experiments
                    .GetOptimization(ExvoOptimizations.SwapPlusSupercharge)
                    ?.GetJSONVariable<ValuesByMode<int[]>>("swap_supercharge_cooldown_autoprompt")
        ) => (_swaps, _experiments, _gameboard) = (swaps, experiments, gameboard);

    public override IEnumerable<PopupConfig> Popups => [.. base.Popups, Remind("SwapPlusContextualTooltip", FindHint)];

    /// <summary>For how many seconds the player looks at his new tiles before he is offered others.</summary>
    public float OfferDelay => Optimization?.GetOrDefaultVariable("swap_supercharge_autoprompt_surfacedelay", 0f) ?? 0;

    /// <summary>Whether a second swap is only mentioned. Else the player can choose the tiles for it at once.</summary>
    public bool OffersByHint => Optimization?.GetOrDefaultVariable("swap_supercharge_tooltip_toggle", false) is true;

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.SwapPlusSupercharge);

    /// <returns>None while the tiles are fine, or nothing can be done about them.</returns>
    private string? FindHint()
    {
        if (
            !_swaps.HasOne
            || _gameboard.GameSimulation is not { } simulation
            || _experiments.GetOptimization(ExvoOptimizations.ContextualPowerupsTooltip) is not { } limits
            || limits.GetJSONVariable<string[]>("enable_gametype")?.Contains($"{simulation.Game.GameType}") != true
        )
            return null;
        var vowels = CountVowels(simulation);
        return vowels <= limits.GetOrDefaultVariable("max_num_vowels_for_low_amount", 0) ? "helper_hint_few_vowels"
            : vowels >= limits.GetOrDefaultVariable("min_num_vowels_for_high_amount", int.MaxValue)
                ? "helper_hint_many_vowels"
            : null;
    }

    internal static int CountVowels(GameSimulation simulation) =>
        simulation
            .GetLocalPlayerTileRack()
            .Tiles.Count(tile =>
                simulation.LocLanguage.GetLetterByIndex(tile.LetterIndex)?.Text is [var letter, ..]
                && simulation.LocLanguage.IsLetterVowelByText(letter)
            );
}
