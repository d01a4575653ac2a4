namespace Lexaloo.Game;

/// <summary>How tickets of a kind come.</summary>
/// <param name="MaxEnergy">Up to which they come by themselves.</param>
/// <param name="RegenerationSeconds">Between one and the next.</param>
/// <param name="CoinCost">Of one.</param>
/// <param name="MaxOverCapEnergy">Up to which prizes may lift them; 0 where they can't.</param>
/// <param name="RechargeAmount">So many come at a time.</param>
public sealed record EnergySettings(
    int MaxEnergy,
    int RegenerationSeconds,
    int CoinCost,
    int MaxOverCapEnergy,
    int RechargeAmount = 1
);
