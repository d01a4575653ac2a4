using Lexaloo.App;
using Lexaloo.Common.Time;

namespace Lexaloo.Game;

// After a prize a helper costs nothing for a while.
public partial class PowerupManager
{
    /// <summary>In seconds.</summary>
    public const int AboutToExpireThreshold = 60;

    /// <summary>What a prize makes of a helper.</summary>
    private static readonly Dictionary<PowerupType, PowerupType> TimedTypes = new()
    {
        [PowerupType.WordRadar] = PowerupType.TimedWordRadar,
        [PowerupType.SwapPlus] = PowerupType.TimedSwapPlus,
        [PowerupType.WordClue] = PowerupType.TimedWordClue,
        [PowerupType.HindSight] = PowerupType.TimedHindSight,
    };

    /// <summary>Until when the helper costs nothing, after a prize.</summary>
    /// <returns>In seconds of Unix time; 0 without such a prize, and in the first edition, which has none.</returns>
    public long GetTimedPowerupExpiryTime(PowerupType type) =>
        !_isFirstEdition
        && TimedTypes.TryGetValue(type, out var timed)
        && _economy.GetInventoryModel(GetProductId(timed)) is { Expires: { } end }
        && TimeUtils.TryParseTimestamp(end, out var time)
            ? time
            : 0;

    public int GetTimeLeftInSeconds(PowerupType type) =>
        (int)Math.Clamp(GetTimedPowerupExpiryTime(type) - TimeUtils.ServerUnix(), 0, int.MaxValue);

    public bool IsTimedPowerupActive(PowerupType type) => GetTimeLeftInSeconds(type) > 0;

    public bool IsTimedPowerUpImminentlyExpiring(PowerupType type) =>
        GetTimeLeftInSeconds(type) is > 0 and <= AboutToExpireThreshold;

    /// <summary>Whether the helper costs nothing in the game on the board.</summary>
    public bool IsTimedPowerupActiveForCurrentGame(PowerupType type) =>
        IsTimedPowerupActive(type)
        && _gameboard.GameSimulation?.Game.GameType is { } game
        && GameMode.Of(game).FreeHelpers.Contains(type);

    /// <returns>The helper that a prize makes free for a while; none for other products.</returns>
    public PowerupType? GetTimedPowerupTypeFromProductId(string productId) =>
        TimedTypes
            .Where(type => GetProductId(type.Value) == productId)
            .Select(static type => (PowerupType?)type.Key)
            .FirstOrDefault();
}
