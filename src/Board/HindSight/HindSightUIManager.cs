using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Board;

public sealed class HindSightUIManager(PowerupManager powerups, HindSightManager hindSight)
    : HelperUIManager(
        PowerupType.HindSight,
        "HindsightFtue",
        powerups,
        () => hindSight.HasMoreMoves,
        static () => null
    );
