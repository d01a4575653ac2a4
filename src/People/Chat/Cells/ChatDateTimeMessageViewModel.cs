/*
 * Turns an entry's Unix seconds into a day and a time in the player's time zone and culture,
 * measured against the server's clock.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>A day and a time, as "Today 9:12".</summary>
public sealed class ChatDateTimeMessageViewModel : ChatMessageViewModelBase<ChatDateTimeMessageUIModel>
{
    public string Text
    {
        get
        {
            var time = ToLocal(TimeUtils.Epoch.AddSeconds(MessageModel?.TimestampSeconds ?? 0));
            var today = ToLocal(TimeUtils.ServerDateTime()).Date;
            var culture = LocUtils.Packages?.LocaleSelector.CurrentLocale.Culture;
            // The order matters: on 1 January, a message of 31 December is still "yesterday",
            // because the year is compared last.
            var day =
                time.Date == today ? LocMain.Text("chat_today")
                : time.Date == today.AddDays(-1) ? LocMain.Text("chat_yesterday")
                : time.Year == today.Year ? time.ToString("m", culture)
                : time.ToString("d", culture);
            return $"{day} {time.ToString("t", culture)}";
        }
    }

    /// <summary>
    /// ConvertTimeFromUtc throws for a DateTime of kind Local.
    /// </summary>
    private static DateTime ToLocal(DateTime utc) =>
        TimeZoneInfo.ConvertTimeFromUtc(utc, Brisko.Core.Util.TimeUtil.Clock.LocalTimeZone);
}
