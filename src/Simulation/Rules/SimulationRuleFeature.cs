namespace Lexaloo.Simulation.Rules;

/// <summary>The points of a game at which a rule can take part.</summary>
[Flags]
public enum SimulationRuleFeature : ushort
{
    None = 0,
    Metadata = 1,
    TileBag = 2,
    MoveFilter = 4,
    GameOver = 8,
    TileBagSetUp = 16,
    ValidPlacement = 32,
    ModifyMove = 64,
    GameSpecSetUp = 128,
    ModifyWordScorePreMove = 256,
    ModifyWordScorePostMove = 512,

    /// <summary>The rule only informs screens.</summary>
    NonSimulationModification = 1024,
    ModifyTileRackPostMove = 2048,
    WinningCriteria = 4096,
}
