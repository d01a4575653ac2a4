using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation;

namespace Lexaloo.App;

/// <summary>A game that the player wants to begin.</summary>
/// <param name="Challenge">The ladder on which it is played, if any.</param>
/// <param name="Goal">Its place there.</param>
public sealed record NewGame(HqxId Opponent, GameType Type, int? Challenge = null, int? Goal = null);
