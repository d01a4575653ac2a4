using Lexaloo.Simulation.Words;

namespace Lexaloo.Board;

/// <param name="Fits">An ability tells the player that it makes words.</param>
public sealed record BlankLetter(LocLetter Letter, bool Fits);
