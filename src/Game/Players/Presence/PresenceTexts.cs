using Lexaloo.Common.Localisation;
using Lexaloo.Common.Players;
using Lexaloo.Common.Time;

namespace Lexaloo.Game;

public static class PresenceTexts
{
    /// <summary>Whole weeks after which a text names no number any more: from two weeks on.</summary>
    private const int LapsedThresholdWeeks = 1;

    /// <summary>Says that a player is there, or when he last was.</summary>
    /// <returns>Nothing of who is gone for good, nor of a computer player, who always is there.</returns>
    /// <param name="isShort">Whether there is little room.</param>
    public static string Of(UserModel user, PresenceManager presence, bool isShort) =>
        user.IsDeleted || user.IsBot
            ? ""
            : SocialUtils.GetLastPlayedText(
                LocUtils.Packages?.Translator,
                presence.IsOnline(user.HqxId),
                isShort,
                LastSeen(user, presence),
                LapsedThresholdWeeks
            ) ?? "";

    /// <summary>For a clock that writes the text anew.</summary>
    public static long SecondsAway(UserModel? user, PresenceManager presence) =>
        user is null ? 0 : TimeUtils.ServerUnix() - LastSeen(user, presence);

    private static long LastSeen(UserModel user, PresenceManager presence) =>
        Math.Max(presence.GetLastOnlineTimestamp(user.HqxId), user.LastActiveTimestamp ?? 0);
}
