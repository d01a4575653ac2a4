using Lexaloo.App;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;

namespace Lexaloo.Game;

// After a prize a helper costs nothing for a while.
public partial class PowerupManager
{
    /// <summary>In seconds.</summary>
    public const int AboutToExpireThreshold = 60;

    /// <summary>What a prize makes of a helper, and in which games it costs nothing then.</summary>
    private static readonly Dictionary<PowerupType, (PowerupType Type, GameType[] Games)> TimedTypes = new()
    {
        [PowerupType.WordRadar] = (
            PowerupType.TimedWordRadar,
            [GameType.Classic, GameType.DailyChallenge, GameType.OneWord, GameType.SoloSeries, GameType.LegendaryLadder]
        ),
        [PowerupType.SwapPlus] = (
            PowerupType.TimedSwapPlus,
            [GameType.Classic, GameType.SoloSeries, GameType.LegendaryLadder]
        ),
        [PowerupType.WordClue] = (
            PowerupType.TimedWordClue,
            [
                GameType.Classic,
                GameType.DailyChallenge,
                GameType.OneWord,
                GameType.FastPlay,
                GameType.SoloSeries,
                GameType.LegendaryLadder,
            ]
        ),
        [PowerupType.HindSight] = (PowerupType.TimedHindSight, [GameType.Classic]),
    };

    /// <summary>Until when the helper costs nothing, after a prize.</summary>
    /// <returns>In seconds of Unix time; 0 without such a prize, and in the first edition, which has none.</returns>
    public long GetTimedPowerupExpiryTime(PowerupType type) =>
        !_isFirstEdition
        && TimedTypes.TryGetValue(type, out var timed)
        && _economy.GetInventoryModel(GetProductId(timed.Type)) is { Expires: { } end }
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
        && TimedTypes[type].Games.Contains(game);

    /// <returns>The helper that a prize makes free for a while; none for other products.</returns>
    public PowerupType? GetTimedPowerupTypeFromProductId(string productId) =>
        TimedTypes
            .Where(type => GetProductId(type.Value.Type) == productId)
            .Select(static type => (PowerupType?)type.Key)
            .FirstOrDefault();
}
