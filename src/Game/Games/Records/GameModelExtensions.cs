using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

public static class GameModelExtensions
{
    private const long FirstFakeId = 11_008_839_072;
    private const long LastFakeId = 11_010_839_072;
    private const int LeastTimeShown = 60;

    extension(GameModel game)
    {
        /// <summary>Whether the back end never hears of the game.</summary>
        public bool IsLocalGame() => game.Id < 1;

        /// <summary>It has begun with the same opponent since the other one was over.</summary>
        public bool Follows(GameModel ended) =>
            game != ended
            && game.Opponent == ended.Opponent
            && game.CreatedAtTimestamp >= ended.LastGameActionTimestamp;

        /// <summary>Words alone, no passes and swaps.</summary>
        public int MoveCountByLocalUser => game.MovesByLocalPlayer().Count();

        /// <summary>Words alone, no passes and swaps.</summary>
        public IEnumerable<MoveData> MovesByLocalPlayer() =>
            game.LocalPlayer is { HqxId: var player }
                ? game.Moves.OfType<MoveData>().Where(move => move.UserId == player && move.IsWord)
                : [];

        public IEnumerable<MoveData> MovesByLocalUserToday() =>
            game.MovesByLocalPlayer()
                .Where(move =>
                    move.GetCreatedAtTimestamp() is { } time && TimeUtils.IsToday(TimeUtils.Epoch.AddSeconds(time))
                );

        public long GetTimeSinceLastActionInSeconds() => TimeUtils.ServerUnix() - game.LastGameActionTimestamp;

        /// <returns>The seconds left of a fast game, and those since the last move of any other.</returns>
        public long GetTimerInfo()
        {
            var elapsed = game.GetTimeSinceLastActionInSeconds();
            var shown =
                game.GameType == GameType.FastPlay ? game.Flavor.FastModeTimeBetweenMovesInSeconds - elapsed : elapsed;
            return Math.Max(shown, LeastTimeShown);
        }

        /// <summary>Whether the player can still move, but has less than a day for it.</summary>
        public bool IsLowTimeRemaining() =>
            game.GameType is GameType.Classic or GameType.FastPlay or GameType.VadevIdeve
            && game.MoveExpirationTimestamp - TimeUtils.ServerUnix() is > 0 and < TimeUtils.DayInSeconds;

        public bool IsFakeHqxGame() => game.Id is >= FirstFakeId and <= LastFakeId;

        public bool HasAFakeHqxMove() =>
            game.Id > 0 && game.Moves.Exists(move => move is not null && !MoveExtensions.IsValidServerMoveId(move.Id));

        /// <summary>Whether the device alone plays the opponent.</summary>
        public bool IsOfflineGame() =>
            game.GameType is GameType.DailyChallenge or GameType.Onboarding or GameType.OneWord || game.IsPracticeMode;

        internal int GetVadevIdeveTimeLimit() =>
            (
                game.Moves.Count < 2
                    ? game.GameData.VadevIdeveGameInviteTimeLimit
                    : game.GameData.VadevIdeveGameMoveTimeLimit
            ) ?? 0;
    }
}
