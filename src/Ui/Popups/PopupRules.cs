/*
 * Decides from a config, the stored counts and the current time whether a trigger or a popup may
 * come, and keeps those counts. PopupEventsManager asks CanTrigger and CanShow while it picks, and
 * calls Count once a popup has shown.
 */
using Lexaloo.App;
using Lexaloo.Common.Time;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>How often popups may show. Times are in milliseconds.</summary>
internal static class PopupRules
{
    // So many days stand for the time until the next login.
    private const int UntilLogin = 99998;

    extension(ProtoPopupTriggerConfig trigger)
    {
        public bool CanTrigger(long lastTriggerTime, long now) =>
            TimeUtils.IsLongAgo(lastTriggerTime, Minutes(trigger.CooldownMinutes), now);
    }

    extension(ProtoPopupContentConfig popup)
    {
        // PopupEventsManager removes the counts of such popups at login, which is what really
        // renews them. A missing Limit gives false.
        public bool IsSessionLimit => popup.Limit?.Days == UntilLogin;

        public bool CanShow(PopupShownData shown, int moves, long accountAgeInMinutes, long now) =>
            TimeUtils.IsLongAgo(shown.LastShownTimeMS.Value, Minutes(popup.CooldownMinutes), now)
            && (popup.IsLimitOver(shown, now) || shown.ShownCount.Value < (popup.Limit?.Occurrences ?? 1))
            && moves >= popup.MinMoves
            && accountAgeInMinutes >= popup.MinAccountAgeInMinutes;

        public void Count(PopupShownData shown, long now)
        {
            // The window runs from its first showing and doesn't slide. With 2 occurrences in 1
            // day, showings at 10:00 and 15:00 block a third until about 10:00 the next day, which
            // then counts as 1.
            if (popup.IsLimitOver(shown, now))
                (shown.FirstShownTimeMS.Value, shown.ShownCount.Value) = (now, 0);
            shown.ShownCount.Value++;
            shown.LastShownTimeMS.Value = now;
        }

        private bool IsLimitOver(PopupShownData shown, long now) =>
            TimeUtils.IsLongAgo(
                shown.FirstShownTimeMS.Value,
                Minutes((popup.Limit?.Days ?? UntilLogin) * 24L * 60),
                now
            );
    }

    /// <summary>
    /// Needs long: 99998 days come to 8,639,827,200,000 milliseconds, far beyond int.
    /// </summary>
    private static long Minutes(long minutes) => minutes * 60_000;
}
