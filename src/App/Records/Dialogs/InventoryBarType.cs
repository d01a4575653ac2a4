namespace Lexaloo.App;

/// <summary>What the bar above a dialog shows of the player's things.</summary>
public enum InventoryBarType
{
    None = 0,
    Full = 1,
    Energy = 2,
    CoinsOnly = 3,
    CollectionCoinsOnly = 4,
    GuildsCoinsOnly = 5,
    GuildsCoinsFull = 6,
    GuildsCoinsEnergy = 7,
    GuildsCoinsGuildsDailyPuzzlePowerups = 8,
    GuildsDailyPuzzlePowerups = 9,
}
