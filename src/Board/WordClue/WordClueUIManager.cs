using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Board;

public sealed class WordClueUIManager(PowerupManager powerups, WordClueManager clues)
    : HelperUIManager(PowerupType.WordClue, "VisionFtue", powerups, () => clues.IsUsable);
