using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation;

namespace Lexaloo.App;

/// <summary>A game that the player wants to begin.</summary>
public sealed record NewGame(HqxId Opponent, GameType Type);
