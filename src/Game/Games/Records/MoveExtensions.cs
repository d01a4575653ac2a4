using System.Diagnostics.CodeAnalysis;
using Lexaloo.Common.Time;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

/// <summary>What kind of move a record is, which follows from its text and its squares.</summary>
public static class MoveExtensions
{
    // Ids of this range were given by others than the game's back end.
    private const long FirstForeignId = 149_256_605_881;
    private const long LastForeignId = 149_956_605_881;

    extension([NotNullWhen(true)] MoveData? move)
    {
        /// <summary>Whether the move waits for the back end.</summary>
        public bool IsPending() => move is { Id: 0 };

        public bool IsGameEndingMove() =>
            move?.GetMoveType()
                is MoveType.Resign
                    or MoveType.AutoResign
                    or MoveType.GameOver
                    or MoveType.Draw
                    or MoveType.Decline;

        /// <summary>Whether the move was made in a game that is only on this device.</summary>
        public bool IsLocalMove() => move is { Id: < 0 };
    }

    public static MoveType GetMoveType(this MoveData move) =>
        move.FromX switch
        {
            BoardConstants.MetaMoveDrawMoveDecline
            or BoardConstants.MetaMoveDrawMoveOffer
            or BoardConstants.MetaMoveDrawMove => MoveType.Draw,
            BoardConstants.MetaMoveDeclineInvite => MoveType.Decline,
            BoardConstants.MetaMoveResign => move.IsAutoResign ? MoveType.AutoResign : MoveType.Resign,
            BoardConstants.MetaMoveGameOver => MoveType.GameOver,
            BoardConstants.MetaMoveSwapTiles when !string.IsNullOrEmpty(move.Text) => MoveType.Swap,
            0 when move is { ToX: 0, ToY: 0 } && string.IsNullOrEmpty(move.Text) => MoveType.Pass,
            _ when move.Text == MoveData.AutoPassText => MoveType.AutoPass,
            >= 0 => MoveType.Play,
            _ => MoveType.Unknown,
        };

    public static bool IsValidServerMoveId(long id) => id > 0 && id is < FirstForeignId or > LastForeignId;

    public static string? GetMainWord(this MoveData move) => move.Words?.FirstOrDefault();

    /// <summary>In seconds of Unix time; none for what is no time.</summary>
    public static long? GetCreatedAtTimestamp(this MoveData move) =>
        TimeUtils.TryParseTimestamp(move.CreatedAt, out var time) ? time : null;

    /// <summary>Whether a player of this device took a turn that the back end knows.</summary>
    public static bool IsValidLocalPlayerPvpMove(this MoveData move, GameModel game) =>
        move.Id > 0
        && move.UserId == game.LocalPlayer?.HqxId
        && move.GetMoveType() is MoveType.Play or MoveType.Pass or MoveType.Swap
        && game.GameType
            is Simulation.GameType.Classic
                or Simulation.GameType.FastPlay
                or Simulation.GameType.VadevIdeve;
}
