/*
 * Checks which badge locations are enabled before and after filtering begins. A location can be
 * closed by a row that names it or by a feature that is still locked.
 */
using Lexaloo.App;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class RedBadgeTest : IDisposable
{
    private readonly TestApp _app = new(table => table.AddAllBelowFeatures());

    private RedBadgeManager Badges => _app.Get<RedBadgeManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void What_is_locked_or_switched_off_has_no_badge()
    {
        _app.AddRows(new ProtoRedBadgesDefinition { Id = "NoStore", Location = RedBadgeLocation.Store });
        // Filtering has not begun before Play, so even the location with a row is enabled.
        Assert.True(Badges.IsBadgeLocationEnabled(RedBadgeLocation.Store));
        _app.Play();
        _app.Until(() => Badges.IsFilteringEnabled);
        Assert.False(Badges.IsBadgeLocationEnabled(RedBadgeLocation.Store));
        Assert.False(Badges.IsBadgeLocationEnabled(RedBadgeLocation.Leaderboard));
        Assert.True(Badges.IsBadgeLocationEnabled(RedBadgeLocation.Social));
    }
}
