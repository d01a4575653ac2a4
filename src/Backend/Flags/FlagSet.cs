using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A player has come further in an introduction.</summary>
public sealed record FlagSet(HqxId Player, FtueFlagType Flag, FtueFlagState State);
