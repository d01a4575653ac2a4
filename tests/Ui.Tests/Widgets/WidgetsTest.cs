using System.Numerics;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class WidgetsTest : ViewTest
{
    private readonly Locations _locations = new();

    protected override void AddManagers(ManagerTable table) => table.Add(_ => _locations);

    private T ShowCommon<T>(params object?[] data)
        where T : ViewModelBase
    {
        var widget = Stage.Show(
            "common/" + (typeof(T) == typeof(NotificationBadgeViewModel) ? "NotificationBadge" : "PrizeBar")
        );
        widget.Get<T>()!.Initialize(data);
        Stage.Frame();
        return widget.Get<T>()!;
    }

    [Theory]
    [InlineData(3, null, "3")]
    [InlineData(150, null, "99+")]
    [InlineData(150, "new", "new")]
    public void A_badge_says_how_much_there_is(int number, string? text, string shown)
    {
        ShowCommon<NotificationBadgeViewModel>(
            new NotificationBadgeModel
            {
                BadgeDisplayType = BadgeDisplayType.Text,
                NumericValue = number,
                StringValue = text,
            }
        );
        Assert.Equal(shown, Stage.Text("Number"));
        Assert.False(Stage.Has("Dot"));
    }

    [Fact]
    public void A_badge_may_shake_until_it_has_been_seen()
    {
        var model = new NotificationBadgeModel { BadgeDisplayType = BadgeDisplayType.BlankDot, ShouldAnimate = true };
        var badge = ShowCommon<NotificationBadgeViewModel>(model);
        Stage.Run(0.1f);
        Assert.NotEqual(Quaternion.Identity, badge.Place.LocalRotation);
        model.ShouldAnimate = false;
        badge.Initialize(model);
        Stage.Run(0.1f);
        Assert.Equal(Quaternion.Identity, badge.Place.LocalRotation);
    }

    [Fact]
    public void No_badge_shows_where_there_may_be_none()
    {
        _locations.Closed = RedBadgeLocation.Events;
        ShowCommon<NotificationBadgeViewModel>(
            new NotificationBadgeModel
            {
                BadgeDisplayType = BadgeDisplayType.Text,
                BadgeLocation = RedBadgeLocation.Events,
            }
        );
        Assert.False(Stage.Has("Number") || Stage.Has("Dot"));
    }

    [Fact]
    public void Prizes_stand_at_equal_distances_on_the_way()
    {
        ShowCommon<ProgressBarWithRewardsViewModel>(
            1,
            3,
            new ProgressPointInfo[]
            {
                new() { ProgressPointState = ProgressPointState.Completed },
                new(),
                new() { ProgressPointState = ProgressPointState.Uncompleted },
            }
        );
        var prizes = Stage.Find("Prizes").Children;
        Assert.Equal([1 / 3f, 2 / 3f, 1], prizes.Select(prize => prize.Box!.AnchorMin.X));
        Assert.Equal(
            ["Won", "", "Open"],
            prizes.Select(prize => prize.Children.FirstOrDefault(mark => mark.Active)?.Name ?? "")
        );
        Assert.Equal(1 / 3f, Stage.Find("Done").Get<Picture>()!.Fill);
    }

    private sealed class Locations : IRedBadgeManager
    {
        public RedBadgeLocation? Closed { get; set; }

        public bool IsBadgeLocationEnabled(RedBadgeLocation location) => location != Closed;
    }
}
