/*
 * Takes a guest from late February into March and checks that the report drops over his games
 * once, leads to the inbox when tapped, and stays away an hour later. GreetOnlyWith first empties
 * the popup lists after the relaunch and names the announcement only when the month's statistics
 * are there; LookAtGames then makes the entry into the list that triggers it.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.People;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class AnnouncementTest : IDisposable
{
    private const string Report = "Your February in words";

    private readonly TestGame _game = new(time: new(2026, 2, 26, 12, 0, 0, TimeSpan.Zero));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_report_of_a_month_drops_over_the_games_once_and_leads_to_the_inbox()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        _game.AddEarlierMoves(40, points: 14, "OX");
        // Four days from 26 February 2026 lead to 2 March, so the next launch falls into a new
        // month and February is over.
        _game.Clock.Jump(TimeSpan.FromDays(4));
        _game.Open();
        _game.Until(static () => ModelRoot.Instance is not null);
        GreetOnlyWith();
        var start = new Heard<HandledPopupTriggerEvent>();
        _game.Until(() =>
            start.Count > 0 && ModelRoot.Instance!.YourMonthInWordsManager.IsStatsAvailable(StatsGranularity.month)
        );
        _game.Settle();
        GreetOnlyWith("InboxAnnouncement");
        LookAtGames();
        _game.Until(() => _game.Stage.HasText(Report));
        // It is there for a few seconds.
        _game.Tap("LargePlace/Announcement");
        _game.Until(() => _game.Stage.HasText("Inbox"));

        _game.Tap("Bar/Back");
        _game.Clock.Jump(TimeSpan.FromHours(1));
        LookAtGames();
        _game.Stage.Run(5);
        Assert.False(_game.Stage.HasText(Report));
    }

    /// <summary>
    /// Without arguments the list for entering the games is empty, not null.
    /// </summary>
    private static void GreetOnlyWith(params string[] popups) =>
        ((ProtoDatabase)ModelRoot.Instance!.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupTriggerConfig { Id = "OnEnterGamelist", PopupPriority = popups },
            new ProtoPopupTriggerConfig { Id = "OnColdLaunch" },
            new ProtoPopupTriggerConfig { Id = "OnSeasonPassRollover" },
        ]);

    private void LookAtGames()
    {
        _game.Tap("FriendsHomeTab");
        _game.Stage.Tap("GamesHomeTab");
    }
}
