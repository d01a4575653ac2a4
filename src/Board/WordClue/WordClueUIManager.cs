using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Board;

public sealed class WordClueUIManager(PowerupManager powerups, WordClueManager clues, IExvoManager experiments)
    : HelperUIManager(
        PowerupType.WordClue,
        "VisionFtue",
        powerups,
        () => clues.IsUsable,
        () =>
            experiments
                .GetOptimization(ExvoOptimizations.WordFinderTuning)
                ?.GetJSONVariable<ValuesByMode<int[]>>("wc_plus_cooldown_autoprompt")
    );
