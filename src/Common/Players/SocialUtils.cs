using Brisko.Content.QLocalization;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Time;

namespace Lexaloo.Common.Players;

public static class SocialUtils
{
    /// <summary>Tells when a player was last there.</summary>
    /// <param name="isShort">Whether there is little room.</param>
    /// <param name="lastOnlineTimestamp">In seconds of the server's Unix time.</param>
    /// <param name="lapsedThresholdWeeks">After more weeks the player counts as gone.</param>
    public static string? GetLastPlayedText(
        ITranslator? translator,
        bool isOnline,
        bool isShort,
        long lastOnlineTimestamp,
        int lapsedThresholdWeeks
    )
    {
        if (isOnline)
            return translator.T(LocMain.UserPresenceOnlineNow);

        // Whoever left within the last minute was there a minute ago.
        var seconds = Math.Max(TimeUtils.ServerUnix() - lastOnlineTimestamp, TimeUtils.MinuteInSeconds);
        var days = seconds / TimeUtils.DayInSeconds;
        if (days / TimeUtils.DaysInWeek > lapsedThresholdWeeks)
            return Say(LocMain.ShortUserPresenceOver2Weeks, LocMain.UserPresenceHasntPlayedRecently);
        if (days >= TimeUtils.DaysInWeek)
            return Say(LocMain.ShortUserPresenceLastPlayed1Week, LocMain.UserPresenceLastPlayed1Week);
        if (days > 0)
            return Count(LocMain.ShortUserPresenceLastPlayedDay, LocMain.UserPresenceLastPlayedDay, days);
        if (seconds / TimeUtils.HourInSeconds is var hours and > 0)
            return Count(LocMain.ShortUserPresenceLastPlayedHour, LocMain.UserPresenceLastPlayedHour, hours);
        return Count(
            LocMain.ShortUserPresenceLastPlayedMinute,
            LocMain.UserPresenceLastPlayedMinute,
            seconds / TimeUtils.MinuteInSeconds
        );

        string? Say(LocKey shortKey, LocKey longKey) => translator.T(isShort ? shortKey : longKey);

        string? Count(LocKey shortKey, LocKey longKey, long count)
        {
            var key = isShort ? shortKey : longKey;
            return count == 1 ? translator.T(LocMain.Key($"{key.Key}_one")) : translator.T(key, count);
        }
    }
}
