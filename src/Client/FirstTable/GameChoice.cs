using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;

namespace Lexaloo.Client.FirstTable;

/// <summary>What the player chose for a game.</summary>
internal sealed record GameChoice(Opponent Opponent, GameType Board, LocaleCode Language);
