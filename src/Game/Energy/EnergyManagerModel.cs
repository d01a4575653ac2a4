/*
 * Keeps the last reported tickets by kind, for EnergyManager to save.
 */
using Lexaloo.Wire;

namespace Lexaloo.Game;

public sealed class EnergyManagerModel
{
    public Dictionary<EnergyType, EnergyModel> EnergyModels { get; set; } = [];
}
