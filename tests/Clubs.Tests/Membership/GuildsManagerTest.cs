/*
 * Tests the manager that holds the client's picture of clubs, members, requests and invitations
 * against a backend that changes by itself. Changes made through App.Backend.Do reach the client
 * only with a later fetch, restart or wake-up, and the tests place that moment deliberately. Many
 * of them lose requests or answers through App.Answers.Lost and check that the manager still finds
 * out what has happened. A known club keeps its model object while the game runs, so a held guild
 * shows later updates.
 */
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Guilds;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests.Clubs;

public sealed class GuildsManagerTest : ClubsTest
{
    [Fact]
    public void A_founder_leads_the_club_also_after_a_restart()
    {
        var guild = Found("Anteaters");
        // The same object, not just an equal one: whoever holds the model sees its changes.
        Assert.Same(guild, Guilds.CurrentGuild);
        Assert.True(Guilds is { IsCurrentGuildLeader: true, IsCurrentGuildCreator: true });
        Assert.True(Guilds.IsInGuildObservable.Value && Guilds.HasValidCurrentGuildObservable.Value);
        Assert.Equal(
            ("Anteaters", "We like ants", GuildInviteStatus.Open, "bee", "DE", 1),
            (guild.Name, guild.Description, guild.InviteStatus, guild.GuildIcon, guild.CountryCode, guild.MemberCount)
        );

        Restart();
        // Compared by id, because the restarted game builds its models anew.
        Assert.Equal(guild.GuildId, Guilds.CurrentGuild?.GuildId);

        Wait(Guilds.EditGuildAsync("We loved ants", GuildInviteStatus.Closed, "bear", "ZZ"));
        Assert.Equal(("We loved ants", "bear"), (Guilds.CurrentGuild!.Description, Guilds.CurrentGuild.GuildIcon));
        Wait(Guilds.LeaveCurrentGuildAsync());
        Assert.False(Guilds.IsInGuild || Guilds.IsInGuildObservable.Value);
    }

    [Fact]
    public void A_founder_who_has_left_isnt_counted_any_more_and_gets_nothing_for_coming_back()
    {
        var guild = Found("Anteaters");
        Come("Ben");
        // Ben joined on the backend only. This fetch brings the count of 2 into the guild that is
        // already held.
        Fetch(guild.GuildId);
        Assert.Equal(2, guild.MemberCount);
        Wait(Guilds.LeaveCurrentGuildAsync());
        Assert.Equal((1, false), (guild.MemberCount, Flows.ShouldGrantJoinReward));
        Come("Eva");
        Come("Ida");
        Wait(Flows.SearchGuilds("Anteaters"));
        // Ben, Eva and Ida without the founder. The search result updates the known model too.
        Assert.Equal(3, guild.MemberCount);

        Restart();
        var economy = App.Get<EconomyManager>();
        App.Until(() => economy.HasFetchedPackages.Value);
        // Still false after the restart, so it doesn't rest on the memory of the running game
        // alone.
        Assert.False(Flows.ShouldGrantJoinReward);
        Join(guild.GuildId);
        using var expected = new RecordedLog();
        // The backend refuses the reward as well, even though he has really joined again.
        Assert.False(App.Wait(economy.GrantPackage(GuildsUIManager.JoinRewardPackageId)).IsSuccessful);

        // Puts a new player into the club behind the client's back, so a count changes only with
        // the next fetch.
        void Come(string name)
        {
            var player = NewPlayer(name);
            App.Backend.Do(call => BackendClubs.Join(call, Club(call, guild), player));
        }
    }

    [Fact]
    public void Who_was_removed_while_away_is_told_and_must_wait_until_the_club_invites_him()
    {
        var guild = Join(FoundElsewhere(GuildInviteStatus.Open));
        App.Backend.Do(call => BackendClubs.Leave(call, Club(call, guild), Self, isRemoved: true));
        Restart();
        Assert.Equal((false, "Bees"), (Guilds.IsInGuild, Guilds.RemovedFromGuildName.Value));
        // The model from before the restart belongs to the ended game and would no longer be
        // updated.
        guild = Guilds.GetGuild(guild.GuildId)!;
        Assert.Equal(JoinCooldownType.Ejected, Guilds.CooldownType(guild));
        // Rounded, because a little of the seven days has passed since the removal.
        Assert.Equal(7, Math.Round(Guilds.CooldownTimeRemaining(guild).TotalDays));

        // Comes before the fetch, as invitations are fetched only for a player who has clubs
        // unlocked.
        App.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        var friend = NewPlayer("Ben");
        App.Backend.Do(call => ClubWaiting.Invite(call, guild.GuildId, friend, Self));
        Wait(Guilds.FetchAllInvitesForCurrentPlayerAsync());
        // The seven days are not over, so only the invitation can open the way back.
        Join(guild.GuildId);
        Assert.Same(guild, Guilds.CurrentGuild);
    }

    [Fact]
    public void Of_others_the_club_is_known_that_they_are_in_now()
    {
        var friend = NewPlayer("Ben");
        var pid = Accounts.PidOf(friend);
        var (bees, wasps) = (
            Fetch(FoundElsewhere(GuildInviteStatus.Open)),
            Fetch(FoundElsewhere(GuildInviteStatus.Open, "Wasps"))
        );
        App.Backend.Do(call => BackendClubs.Join(call, Club(call, bees), friend));
        Assert.Same(bees, Look());
        // Closing Bees puts the friend out of it, so the client must forget his old club before he
        // enters the next.
        App.Backend.Do(call => BackendClubs.Close(call, Club(call, bees)));
        Assert.Null(Look());
        App.Backend.Do(call => BackendClubs.Join(call, Club(call, wasps), friend));
        Assert.Same(wasps, Look());

        GuildModel? Look()
        {
            // Lets what was last fetched about the friend grow old, so that each look asks the
            // backend again.
            App.Skip(TimeSpan.FromMinutes(5));
            Wait(Guilds.FetchPlayersAndFullGuildAsync([pid]));
            return Guilds.GetPlayerGuild(pid);
        }
    }

    [Fact]
    public void Who_has_left_on_another_device_is_told_nothing()
    {
        var guild = Join(FoundElsewhere(GuildInviteStatus.Open));
        // Only isRemoved differs from the case of a removed player, and with it the name of the
        // lost club stays null.
        App.Backend.Do(call => BackendClubs.Leave(call, Club(call, guild), Self, isRemoved: false));
        Restart();
        Assert.Equal((false, null), (Guilds.IsInGuild, Guilds.RemovedFromGuildName.Value));
    }

    [Fact]
    public void An_invitation_that_came_while_the_game_slept_is_there_when_it_wakes()
    {
        App.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        // Without this the first fetch could still be on its way and bring the invitation by
        // itself, and the wake-up would prove nothing.
        App.Until(() => Guilds.HasFetchedInvitations);
        var club = FoundElsewhere(GuildInviteStatus.Closed);
        var friend = NewPlayer("Ben");
        App.Backend.Do(call => ClubWaiting.Invite(call, club, friend, Self));
        App.Skip(TimeSpan.FromMinutes(2));
        // Time passing is not enough. Only the event below makes the client ask.
        Assert.False(Guilds.HasBeenInvitedByGuild(club));

        GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());

        App.Until(() => Guilds.HasBeenInvitedByGuild(club));
    }

    [Fact]
    public void The_invitation_into_a_club_that_has_closed_goes_when_the_player_looks_at_it()
    {
        using var expected = new RecordedLog();
        App.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        var guild = Fetch(FoundElsewhere(GuildInviteStatus.Closed));
        var friend = NewPlayer("Ben");
        App.Backend.Do(call => ClubWaiting.Invite(call, guild.GuildId, friend, Self));
        Wait(Guilds.FetchAllInvitesForCurrentPlayerAsync());
        Assert.Single(Guilds.CurrentInvites);
        App.Backend.Do(call => BackendClubs.Close(call, Club(call, guild)));

        // The failed look alone removes the invitation, as no invitations are fetched after it.
        Assert.Throws<GuildErrorException>(() => Wait(Guilds.FetchGuildFullAsync(guild.GuildId)));
        Assert.Empty(Guilds.CurrentInvites);
    }

    [Theory]
    [InlineData("get_guild_full")]
    [InlineData("post_guild_join")]
    public void Whoever_joins_sees_the_club_as_soon_as_an_answer_comes(string lost)
    {
        using var expected = new RecordedLog();
        var guild = Fetch(FoundElsewhere(GuildInviteStatus.Open));
        // Loss.Answer lets the request take effect and loses only the reply. Each case drops one
        // of the two replies, so the other one has to tell the client that he is in.
        App.Answers.Lost = request => request.RequestId == lost ? Loss.Answer : Loss.Nothing;
        var joining = Guilds.RequestToJoinGuildAsync(guild, JoinSource.Search);
        // Wait would throw on a failed task, but here the absence of a failure is the thing to
        // check.
        App.Until(() => joining.IsCompleted);
        Assert.False(joining.IsFaulted);

        App.Answers.Lost = null;
        // A change from offline to online prompts the client to catch up on what it missed.
        App.IsOnline.Value = false;
        App.IsOnline.Value = true;
        App.Run(1);
        Assert.Equal(guild, Guilds.CurrentGuild);
    }

    [Fact]
    public void A_closed_club_lets_the_player_in_or_keeps_him_out_for_days()
    {
        var (kind, strict) = (
            FoundElsewhere(GuildInviteStatus.Closed),
            FoundElsewhere(GuildInviteStatus.Closed, "Wasps")
        );
        foreach (var id in new[] { kind, strict })
            Wait(Guilds.RequestToJoinGuildAsync(Fetch(id), JoinSource.Search));
        Assert.True(Guilds.IsRequestingToJoinGuild(Guilds.GetGuild(kind)!));
        // The request disappears without a membership, which the client takes for a rejection. The
        // other request stays open and so brings no waiting time.
        App.Backend.Do(call => ClubWaiting.DeleteRequest(call, strict, Self));
        Wait(Guilds.FetchCurrentUserRequestsAsync());
        Assert.Equal(JoinCooldownType.Rejected, Guilds.CooldownType(Guilds.GetGuild(strict)!));
        Assert.Null(Guilds.CooldownType(Guilds.GetGuild(kind)!));

        App.Backend.Do(call => BackendClubs.Join(call, Club(call, Guilds.GetGuild(kind)!), Self));
        // This request is gone too, but the player is now a member. The fetch of requests
        // therefore has to end in a new current club rather than a rejection.
        Wait(Guilds.FetchCurrentUserRequestsAsync());
        Assert.Equal(kind, Guilds.CurrentGuild?.GuildId);
        Assert.False(Guilds.HasJoinRequests || Guilds.IsInCooldown(Guilds.CurrentGuild!));
    }

    [Fact]
    public void What_has_happened_counts_though_each_answer_is_lost()
    {
        using var expected = new RecordedLog();
        // The backend carries out each of these requests while the client never hears so. It has
        // to read from the clubs themselves whether its wish came true.
        App.Answers.Lost = static request =>
            request.RequestId is "post_guild" or "post_guild_request_action" or "post_guild_add_role"
            || request.RequestId.StartsWith("delete_guild", StringComparison.Ordinal)
                ? Loss.Answer
                : Loss.Nothing;
        var guild = Found("Anteaters");
        Assert.Same(guild, Guilds.CurrentGuild);
        var other = NewPlayer("Ben");
        App.Backend.Do(call => ClubWaiting.Ask(call, guild.GuildId, other));
        Wait(Guilds.RefreshCurrentGuild());
        var pid = Assert.Single(Guilds.CurrentGuildRequests).Id;
        // Taken although the reply was lost: the outcome was confirmed and not left open.
        Assert.Equal(Verdict.Taken, App.Wait(Guilds.AcceptOrRejectPlayerToCurrentGuildAsync(pid, accept: true)));
        Wait(Guilds.PromotePlayerToOfficerAsync(pid));
        Assert.Equal(GuildRole.Officer, GuildsManager.GetPlayerGuildRole(pid, guild));
        Wait(Guilds.RemovePlayerFromOfficerAsync(pid));
        Wait(Guilds.RemovePlayerFromCurrentGuildAsync(pid));
        Assert.Equal(1, guild.MemberCount);
        Wait(Guilds.LeaveCurrentGuildAsync());
        Assert.False(Guilds.IsInGuild);
    }

    [Fact]
    public void Whoever_founds_a_club_is_in_it_with_one_answer_and_isnt_promised_coins_for_joining()
    {
        using var expected = new RecordedLog();
        var economy = App.Get<EconomyManager>();
        App.Until(() => economy.HasFetchedPackages.Value);
        // With the full club's answer lost, the answer to the founding alone must make him a
        // member.
        App.Answers.Lost = static request => request.RequestId == "get_guild_full" ? Loss.Answer : Loss.Nothing;
        Wait(Guilds.CreateGuildAsync("Anteaters", "", GuildInviteStatus.Open, "bee", "DE"));
        Assert.Equal(1, Guilds.CurrentGuild?.MemberCount);
        // The join reward counts as already bought for a founder, so he isn't offered it later.
        Assert.True(economy.GetPackageModel(GuildsUIManager.JoinRewardPackageId)!.Purchased);
    }

    [Fact]
    public void Whether_he_has_joined_is_open_until_somebody_answers()
    {
        using var expected = new RecordedLog();
        var club = Fetch(FoundElsewhere(GuildInviteStatus.Open));
        // Losing both replies leaves the client without any proof of the outcome, so it must say
        // that it doesn't know.
        App.Answers.Lost = static request =>
            request.RequestId is "post_guild_join" or "get_guild_full" ? Loss.Answer : Loss.Nothing;
        Flows.JoinAndNavigate(club);
        App.Run(30);
        Assert.True(App.Stage.HasText("No answer yet"));
        App.Answers.Lost = null;
        // Nobody taps again: the client keeps asking by itself and takes the message away once it
        // knows.
        App.Run(60);
        App.Until(() => Guilds.CurrentGuild == club);
        App.Run(1);
        Assert.False(App.Stage.HasText("No answer yet"));
    }

    /// <summary>
    /// With a lost request the backend knows nothing and needs it sent again. With a lost answer it
    /// has already acted, and the repetition must not spoil that.
    /// </summary>
    [Theory]
    [InlineData(Loss.Request)]
    [InlineData(Loss.Answer)]
    public void What_a_leader_wants_comes_by_itself_when_nobody_answers(Loss loss)
    {
        using var expected = new RecordedLog();
        var guild = Found("Anteaters");
        var other = NewPlayer("Ben");
        App.Backend.Do(call => ClubWaiting.Ask(call, guild.GuildId, other));
        Wait(Guilds.RefreshCurrentGuild());
        // Keeps the dialog for a first rejection from waiting for an answer in between.
        Flows.Seen.HasSeenFirstRejectDialog.Value = true;
        App.Answers.Lost = request =>
            request.RequestId is "post_guild_request_action" or "put_guild_edit" ? loss : Loss.Nothing;
        Wait(Flows.RejectJoinRequestAsync(Guilds.CurrentGuildRequests.Single().Id));
        App.Run(1);
        Assert.True(App.Stage.HasText("On its way"));
        // Open means neither done nor refused: the wish waits in the outbox until an answer comes.
        Assert.Equal(Verdict.Open, App.Wait(Guilds.EditGuildAsync("No bees", GuildInviteStatus.Closed, "bear", "ZZ")));

        App.Answers.Lost = null;
        App.Run(30);
        // An empty outbox alone doesn't show that the edit has reached the model, so both are
        // awaited.
        App.Until(() => !App.Get<Outbox>().HasSomethingToSend && guild.Description == "No bees");
        App.Run(1);
        Assert.False(App.Stage.HasText("On its way"));
        Wait(Guilds.RefreshCurrentGuild());
        Assert.Empty(Guilds.CurrentGuildRequests);
    }

    [Fact]
    public void A_club_that_refuses_late_counts_as_a_refusal()
    {
        using var expected = new RecordedLog();
        var guild = Found("Anteaters");
        var other = NewPlayer("Ben");
        App.Backend.Do(call => ClubWaiting.Ask(call, guild.GuildId, other));
        Wait(Guilds.RefreshCurrentGuild());
        // The request itself is lost, so the backend hasn't let Ben in when his request is deleted
        // below. The repeated acceptance then finds nobody to accept.
        App.Answers.Lost = static request =>
            request.RequestId == "post_guild_request_action" ? Loss.Request : Loss.Nothing;
        Wait(Guilds.AcceptOrRejectPlayerToCurrentGuildAsync(Guilds.CurrentGuildRequests.Single().Id, accept: true));
        App.Backend.Do(call => ClubWaiting.DeleteRequest(call, guild.GuildId, other));
        // Has to listen before the line is restored, or the event could pass unheard.
        var heard = new Heard<JudgedLateEvent>();
        App.Answers.Lost = null;
        App.Run(30);
        App.Until(() => heard.Events.Count > 0);
        Assert.Equal(Verdict.Refused, heard.Events.Single().Verdict);
    }

    [Fact]
    public void A_leader_lets_in_promotes_and_removes()
    {
        var guild = Found("Anteaters");
        Wait(Guilds.EditGuildAsync("", GuildInviteStatus.Closed, "bee", "ZZ"));
        var other = NewPlayer("Ben");
        App.Backend.Do(call => ClubWaiting.Ask(call, guild.GuildId, other));
        Wait(Guilds.RefreshCurrentGuild());
        var pid = Assert.Single(Guilds.CurrentGuildRequests).Id;
        // The name is known without a separate fetch, as the asker's data came with the refreshed
        // club.
        Assert.Equal("Ben", App.Get<UserManager>().GetUser(pid)?.Name);

        Wait(Guilds.AcceptOrRejectPlayerToCurrentGuildAsync(pid, accept: true));
        Assert.Equal((0, 2), (Guilds.CurrentGuildRequests.Count, guild.MemberCount));
        Wait(Guilds.PromotePlayerToOfficerAsync(pid));
        Assert.Equal(GuildRole.Officer, GuildsManager.GetPlayerGuildRole(pid, guild));
        Wait(Guilds.PromotePlayerToLeaderAsync(pid));
        // Leadership moves instead of being shared: making Ben the leader takes it from the
        // founder.
        Assert.Equal(
            (false, GuildRole.Leader),
            (Guilds.IsCurrentGuildLeader, GuildsManager.GetPlayerGuildRole(pid, guild))
        );
        var refused = Guilds.RemovePlayerFromCurrentGuildAsync(pid);
        // Waits for completion without rethrowing, because the error is read from the task, which
        // wraps it in an AggregateException.
        App.Until(() => refused.IsCompleted);
        Assert.Equal(GuildError.PermissionDenied, ((GuildErrorException)refused.Exception!.InnerException!).GuildError);
        // The refused removal must leave no trace in the client's own count.
        Assert.Equal(2, guild.MemberCount);
    }
}
