/*
 * Claims gifts from the monthly calendar through its manager, without tapping any UI. Begin feeds
 * in the configuration, starts the app and waits for the calendar's store section. ClaimDailyBonus
 * gives null both when its answer is lost and when the day is already taken, so the tests also
 * check LastCollectedDay and CanCollect.
 */
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Store;

namespace Lexaloo.Tests.Goals;

public sealed class LoginMonthTest : IDisposable
{
    private readonly TestApp _app = new(table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<StoreUIManager>().AddFeaturesBeside<DailyLoginBonusManagerV1>()
    );

    private DailyLoginBonusManagerV1 Month => _app.Get<DailyLoginBonusManagerV1>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Each_day_of_a_month_gives_once_what_it_shows_and_the_next_month_begins_anew()
    {
        using var expected = new RecordedLog();
        Begin();
        Assert.Equal(31, Month.CalendarDays.Count);
        for (var day = 1; day <= 31; day++)
        {
            // Every tenth answer is lost, and the player taps again.
            _app.Answers.Lost = request =>
                day % 10 == 0 && request.RequestId == "put_users_grant_calendar_bonus" ? Loss.Answer : Loss.Nothing;
            var gift = _app.Wait(Month.ClaimDailyBonus());
            _app.Answers.Lost = null;
            // Runs only if the first call gave null, as on days 10, 20 and 30. The retry must
            // still bring the gift, although the earlier request may have been carried out.
            gift ??= _app.Wait(Month.ClaimDailyBonus())!;
            // Days count from 1, the list from 0: day 10 is at index 9.
            var shown = Month.CalendarDays[day - 1];
            Assert.Equal((shown.IdReward, shown.Quantity), (Assert.Single(gift).ProductIdentifier, gift[0].Quantity));
            Assert.Null(_app.Wait(Month.ClaimDailyBonus()));
            Assert.Equal((day, false), (Month.LastCollectedDay, Month.CanCollect));
            _app.Clock.Advance(TimeSpan.FromDays(1));
        }
        // The clock has moved 31 days by now, so the calendar shows the following month, with 28
        // days and none collected.
        Assert.Equal((28, 0), (Month.CalendarDays.Count, Month.LastCollectedDay));
        Assert.NotNull(_app.Wait(Month.ClaimDailyBonus()));
        Assert.Equal(1, Month.LastCollectedDay);
    }

    [Fact]
    public void A_day_taken_on_another_device_is_shown_as_taken()
    {
        Begin();
        Assert.Equal([StoreSectionType.DailyLoginBonusV1], Month.StoreSections.Select(section => section.Type));
        _app.Answers.Lost = request =>
            request.RequestId == "put_users_grant_calendar_bonus" ? Loss.Answer : Loss.Nothing;
        // Stands in for the other device: the claim is made, but this app gets no answer and
        // learns of it from the user data fetched below.
        Assert.Null(_app.Wait(Month.ClaimDailyBonus()));
        _app.Skip(TimeSpan.FromHours(1));
        Assert.True(_app.Wait(_app.Get<UserManager>().FetchAllUserData()));
        _app.Run(1);
        Assert.Equal((1, false), (Month.LastCollectedDay, Month.CanCollect));
        _app.Clock.Advance(TimeSpan.FromDays(1));
        _app.Run(1);
        Assert.True(Month.CanCollect);
    }

    private void Begin()
    {
        // Both answers must be set before Play, as the app asks for its configuration while
        // starting. They switch off the newer daily login and feature progression.
        _app.Answers.Answer("get_jumps_config", """{"UseOptimizationServiceEXVO":false}""");
        _app.Answers.Answer(
            "post_assignments",
            """
            {"data":[{"experiment":"lxo3_daily_login_v2","variant":"off","variables":{"enabled":"false"}},
              {"experiment":"lxo3_feature_progression","variant":"off","variables":{"enabled":"false"}}]}
            """
        );
        _ = (Month, _app.Get<DailyLoginBonusManagerV2>());
        _app.Play();
        _app.Until(() => Month.StoreSections.Any());
    }
}
