/*
 * Tells apart the places a player can join a club from; each member has a fixed number and an
 * EnumMember string of its own, so renaming a member in C# leaves the string unchanged.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Clubs;

/// <summary>Where a player was when he joined a club.</summary>
public enum JoinSource
{
    [EnumMember(Value = "club_daily_puzzle")]
    DailyPuzzle = 0,

    [EnumMember(Value = "recommended")]
    Recommended = 1,

    [EnumMember(Value = "searched")]
    Search = 2,

    [EnumMember(Value = "daily_login_v2")]
    DailyLogin = 3,

    [EnumMember(Value = "dedid_adozav")]
    DedidAdozav = 4,

    [EnumMember(Value = "cdp_eog_win")]
    DailyPuzzleEndOfGameWin = 5,

    [EnumMember(Value = "cdp_eog_loss")]
    DailyPuzzleEndOfGameLoss = 6,

    [EnumMember(Value = "crosswords")]
    Crosswords = 7,
}
