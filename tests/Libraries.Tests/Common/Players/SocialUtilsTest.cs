using Lexaloo.Common.Players;
using Lexaloo.Common.Time;
using Lexaloo.Tests.Localisation;
using Lexaloo.Tests.Time;

namespace Lexaloo.Tests.Players;

public class SocialUtilsTest
{
    private const int Hour = TimeUtils.HourInSeconds;
    private const int Day = TimeUtils.DayInSeconds;

    [Theory]
    [InlineData(-30, "user_presence_last_played_minute_one")]
    [InlineData(30, "user_presence_last_played_minute_one")]
    [InlineData(Hour - 1, "user_presence_last_played_minute 59")]
    [InlineData(Hour * 3 / 2, "user_presence_last_played_hour_one")]
    [InlineData(Day, "user_presence_last_played_day_one")]
    [InlineData(13 * Day, "user_presence_last_played_1_week")]
    [InlineData(14 * Day, "user_presence_hasnt_played_recently")]
    public void A_player_was_last_there_some_time_ago(int secondsAgo, string text)
    {
        var clock = new TurnedClock();

        Assert.Equal(
            text,
            SocialUtils.GetLastPlayedText(
                new KeyTranslator(),
                isOnline: false,
                isShort: false,
                TimeUtils.ServerUnix() - secondsAgo,
                lapsedThresholdWeeks: 1
            )
        );
    }

    [Theory]
    [InlineData(true, "user_presence_online_now")]
    [InlineData(false, "short_user_presence_over_2_weeks")]
    public void There_is_a_short_form_for_whoever_is_away(bool isOnline, string text) =>
        Assert.Equal(text, SocialUtils.GetLastPlayedText(new KeyTranslator(), isOnline, isShort: true, 0, 1));
}
