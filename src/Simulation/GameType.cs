/*
 * Selects a game's tile bag through GetSimulationType, where unlisted modes get the Classic one,
 * and its fallback board spec.
 */
namespace Lexaloo.Simulation;

/// <summary>The mode of a game.</summary>
public enum GameType
{
    Classic = 0,
    DailyChallenge = 1,
    OneWord = 2,
    FastPlay = 3,
    LightningDuel = 4,
    LightningRound = 5,
    Onboarding = 6,
    /// <summary>
    /// Shares the FastPlay bag.
    /// </summary>
    SoloSeries = 7,
    UnknownQPE = 8,
    WordRivals = 9,
    WordWheel = 10,
    VadevIdeve = 11,
    LegendaryLadder = 12,
}
