using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Board;

public sealed class WordRadarUIManager(PowerupManager powerups, WordRadarManager radar)
    : HelperUIManager(PowerupType.WordRadar, "HeatMapFtue", powerups, () => radar.IsUsable);
