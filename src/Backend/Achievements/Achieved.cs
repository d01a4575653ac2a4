using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A player has done something that achievements count, and nobody else stores.</summary>
internal sealed record Achieved(HqxId Player, AchievementFact Fact, int Count = 1);
