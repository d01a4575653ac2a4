using Lexaloo.Simulation.Words;

namespace Lexaloo.Board;

/// <param name="Fits">An ability tells the player that it makes words, or he has paid for one with it.</param>
public sealed record BlankLetter(LocLetter Letter, bool Fits);
