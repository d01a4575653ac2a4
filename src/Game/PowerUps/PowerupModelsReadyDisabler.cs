namespace Lexaloo.Game;

/// <summary>What still thinks about the turn.</summary>
[Flags]
public enum PowerupModelsReadyDisabler
{
    None = 0,
    HindsightModel = 1,
    WordRadarModel = 2,
    WordClueModel = 4,
}
