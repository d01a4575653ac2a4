using Lexaloo.Common.Localisation;
using Lexaloo.Common.Players;

namespace Lexaloo.Game;

public static class PresenceTexts
{
    /// <summary>Whole weeks after which a text names no number any more: from two weeks on.</summary>
    private const int LapsedThresholdWeeks = 1;

    /// <summary>Says that a player is there, or when he last was.</summary>
    /// <param name="isShort">Whether there is little room.</param>
    public static string Of(UserModel user, PresenceManager presence, bool isShort) =>
        SocialUtils.GetLastPlayedText(
            LocUtils.Packages?.Translator,
            presence.IsOnline(user.HqxId),
            isShort,
            Math.Max(presence.GetLastOnlineTimestamp(user.HqxId), user.LastActiveTimestamp ?? 0),
            LapsedThresholdWeeks
        ) ?? "";
}
