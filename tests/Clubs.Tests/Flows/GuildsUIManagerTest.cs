/*
 * Drives the club screens' flows: joining, searching, filtering, explaining a refusal and
 * celebrating. Most tests start a task on Flows, let the app run until the stage shows what they
 * wait for, then compare the stage or the managers with the backend's doing. A task that needs a
 * tap or a broken line in between is started without waiting for it, since nothing moves until the
 * app runs.
 */
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Time;
using Lexaloo.Ui;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests.Clubs;

public sealed class GuildsUIManagerTest : ClubsTest
{
    [Theory]
    [InlineData("Primary", "Wasps")]
    [InlineData("Secondary", "Bees")]
    public void Who_joins_another_club_is_asked_whether_to_leave_his_own(string answer, string club)
    {
        Join(FoundElsewhere(GuildInviteStatus.Open));
        // Not waited for here, because the task stays open until the dialog is answered.
        // App.Wait(joining) fetches its result after the tap.
        var joining = Flows.OnJoinPressAsync(
            Fetch(FoundElsewhere(GuildInviteStatus.Open, "Wasps")),
            JoinSource.Search,
            navigateOnSuccess: false
        );
        App.Until(() => App.Stage.HasText("Leave Bees for Wasps?"));
        App.Run(1);
        App.Stage.Tap(answer);
        App.Run(1);
        // The result tells whether he changed clubs: true with "Wasps", false with "Bees", where
        // he stays in his own.
        Assert.Equal(club == "Wasps", App.Wait(joining));
        Assert.Equal(club, Guilds.CurrentGuild?.Name);
    }

    [Fact]
    public void One_tap_joins_the_first_club_that_takes_the_player()
    {
        // Founds "ClosedClub" before "OpenClub", so a choice that ignored the door could pick a
        // club that doesn't let the player in at once.
        foreach (var door in new[] { GuildInviteStatus.Closed, GuildInviteStatus.Open })
            FoundElsewhere(door, $"{door}Club");
        Restart();
        App.Until(() => Flows.FirstOpenRecommendation is not null);
        // Kept because the second tap has to be measured against the club of the first one,
        // whatever is recommended after joining.
        var wanted = Flows.FirstOpenRecommendation;
        Assert.True(Flows.ShouldGrantJoinReward);
        Assert.True(App.Wait(Flows.TryJoinFirstOpenRecommendation(JoinSource.Recommended)));
        // Another tap leads there, and into no other one.
        Assert.True(App.Wait(Flows.TryJoinFirstOpenRecommendation(JoinSource.Recommended)));
        Assert.Equal(wanted, Guilds.CurrentGuild);
    }

    [Fact]
    public void A_page_of_clubs_that_did_not_come_comes_with_the_next_tap()
    {
        // Three clubs more than a page holds: the first search fills its page and reports more,
        // the second page brings the remaining three.
        for (var number = 0; number < GuildsManager.SearchDefaultLimit + 3; number++)
            FoundElsewhere(GuildInviteStatus.Open, $"Zebras {(char)('a' + number)}");
        Wait(Flows.SearchGuilds("Zebras"));
        Assert.Equal(
            (GuildsManager.SearchDefaultLimit, true),
            (Flows.SearchResults!.Count, Flows.HasMoreSearchResults)
        );
        // Stays in force for all requests until it is set back to Cut.None below.
        App.Connection.NextCut = static _ => Cut.BeforeRequest;
        var lost = Flows.SearchMoreGuilds();
        // Waits for completion only. Wait would rethrow the failure that a cut request may leave
        // in the task.
        App.Until(() => lost.IsCompleted);
        App.Connection.NextCut = static _ => Cut.None;
        Wait(Flows.SearchMoreGuilds());
        // The full count also shows that the lost page was neither skipped nor added twice.
        Assert.Equal(
            (GuildsManager.SearchDefaultLimit + 3, false),
            (Flows.SearchResults!.Count, Flows.HasMoreSearchResults)
        );
    }

    [Fact]
    public void The_numbers_that_a_picker_passes_do_not_change_another_filter()
    {
        // The range starts as 1 to 4. On its way the lower picker passes 5, which lies above the
        // maximum, and stops at 2. The maximum must still be 4 then, not pushed up by the 5.
        Flows.CustomSearchFields = new() { MinMemberCount = 1, MaxMemberCount = 4 };
        App.Get<DialogManager>().SpawnDialogWithData<GuildsSearchFilterViewModel>();
        App.Run(1);
        App.Stage.Tap("ClubFilter/Least");
        App.Run(1);
        foreach (var count in (string[])["3", "5", "3", "2"])
        {
            App.Stage.Tap(text: count);
            App.Run(1);
        }
        App.Stage.Tap("Done");
        App.Run(1);
        Assert.Equal(("2", "4"), (App.Stage.Text("ClubFilter/Least/Value"), App.Stage.Text("ClubFilter/Most/Value")));
    }

    [Fact]
    public void Clubs_that_come_after_the_player_has_left_the_search_do_not_show()
    {
        Flows.CustomSearchFields = new() { InviteStatus = GuildInviteStatus.Open };
        var search = Flows.SearchGuilds("");
        // Leaves before the app has run on, so the clubs arrive when nobody looks for them any
        // more. The search itself still has to end without an error.
        Assert.True(Flows.LeaveSearch());
        Wait(search);
        Assert.Null(Flows.SearchResults);
    }

    [Fact]
    public void Whoever_can_not_join_is_told_why()
    {
        var strict = Fetch(FoundElsewhere(GuildInviteStatus.Closed));
        // Null means that there is nothing to explain: the player may ask to join.
        Assert.Null(Flows.JoinGuildTooltipText(strict));
        Wait(Guilds.RequestToJoinGuildAsync(strict, JoinSource.Search));
        Assert.Equal("You’ve asked to join. You’re in as soon as the club agrees.", Flows.JoinGuildTooltipText(strict));
        // A request that is gone while the player is still outside the club reads as a refusal,
        // once the client fetches its requests.
        App.Backend.Do(call => ClubWaiting.DeleteRequest(call, strict.GuildId, Self));
        Wait(Guilds.FetchCurrentUserRequestsAsync());
        Assert.Equal("This club said no. Wait 3 days before you ask again.", Flows.JoinGuildTooltipText(strict));
        // One millisecond more than the three days of waiting, so the check falls just after their
        // end.
        App.Skip(TimeSpan.FromMilliseconds(TimeUtils.DayInMillis * 3 + 1));
        Assert.Null(Flows.JoinGuildTooltipText(strict));
    }

    [Fact]
    public void Whom_a_link_leads_to_a_closed_club_is_told_that_it_is_no_more()
    {
        using var log = new RecordedLog();
        var club = Found("Anteaters");
        // The founder is the only member, so the club ends with his leaving and the link leads
        // nowhere.
        Wait(Guilds.LeaveCurrentGuildAsync());
        App.Get<DialogManager>()
            .SpawnDialogWithData<GuildPreviewViewModel>(new ClubsNavigationRouteParameters { GuildId = club.GuildId });
        App.Until(() => App.Stage.HasText("This club no longer exists"));
    }

    [Fact]
    public void Each_new_part_in_a_club_is_celebrated_once()
    {
        var own = Found("Anteaters");
        // Due reads three flags in the order founded, joined, promoted. Each one is switched off
        // by its own Seen value, except that the last step stops at the promotion being due.
        Assert.Equal((true, false, false), Due());
        Flows.Seen.HasSeenCreateCelebration.Value = true;
        Assert.Equal((false, false, false), Due());
        Wait(Guilds.LeaveCurrentGuildAsync());

        var guild = Join(FoundElsewhere(GuildInviteStatus.Open));
        Assert.Equal((false, true, false), Due());
        Flows.Seen.HasSeenJoinWelcomeOverlay.Value = true;
        App.Backend.Do(call =>
        {
            // False sorts before true, so the player comes last: members[0] is the founder who
            // hands over and members[1] is the player. This needs a club of exactly these two.
            var members = BackendClubs.MembersOf(call, guild.GuildId).OrderBy(member => member.Player == Self).ToList();
            BackendClubs.HandOver(call, guild.GuildId, from: members[0], to: members[1]);
        });
        // The handover happened on the backend only, and the client learns of its new role from
        // this refresh.
        Wait(Guilds.RefreshCurrentGuild());
        Assert.Equal((false, false, true), Due());
        Assert.NotEqual(own, guild);

        (bool Founded, bool Joined, bool Promoted) Due() =>
            (
                Flows.ShouldShowCreateSuccessFtueOverlay,
                Flows.ShouldShowJoinWelcomeOverlay,
                Flows.ShouldShowPromotionFtueOverlay
            );
    }
}
