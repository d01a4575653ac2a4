/*
 * Covers the clubs' league: the board, its rewards, the trophies a member hasn't been told of yet,
 * and the change of weeks. Trophies are won directly on the backend, so the client knows of them
 * only after a fetch, which WinAndFetch joins into one step. Time is skipped by the time left on
 * the current board, hence each test first waits until that board is there.
 */
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests.Clubs;

public sealed class LeagueTest : ClubsTest
{
    private GuildsLeaderboardManager Boards => App.Get<GuildsLeaderboardManager>();

    [Fact]
    public void A_founder_sees_his_club_among_others_and_what_it_wins()
    {
        Found("Anteaters");
        App.Until(() => Boards.CurrentGuildLeaderboard is not null);
        Assert.Equal(10, Boards.CurrentGuildLeaderboard!.Users.Count);
        Assert.Equal("club-silver-3", Boards.CurrentTier);
        App.Until(() => Boards.Leagues.Count > 0);
        Assert.Equal(["diamond", "gold", "silver"], Boards.Leagues);
        App.Until(() => Boards.TierRewards.Count > 0);
        Assert.Equal(60, Boards.GetRewards("club-gold-1", rank: 0)["clubs_coin"].Quantity);

        Win(30);
        Boards.Fetch(force: true);
        App.Until(() => Boards.CurrentMemberGuildLeaderboardScore == 30);
        // Equal to the member's own score, as the founder is alone in his club.
        Assert.Equal(30, Boards.CurrentGuildLeaderboardScore);
    }

    [Fact]
    public void A_scene_lifts_the_club()
    {
        Found("Anteaters");
        App.Until(() => Boards.CurrentGuildLeaderboard is not null);
        // No trophies are added by hand here: the 10 come from the backend's answer to the scene
        // alone.
        App.Backend.Do(call => call.Tell(new SceneSeen(Self, WatchToEarnSurfacingPoint.GuildLeaderboard)));
        Boards.Fetch(force: true);
        App.Until(() => Boards.CurrentMemberGuildLeaderboardScore == 10);
    }

    [Fact]
    public void What_a_new_week_brings_is_told_whoever_has_ended_the_old_one()
    {
        Found("Anteaters");
        App.Until(() => Boards.CurrentGuildLeaderboard is not null);
        WinAndFetch(100);
        Boards.SetCurrentMemberLastSeenGuildLeaderboardScore(100);
        Assert.Equal(0, Boards.UnacknowledgedTrophyCount);
        // One second past the end of the week.
        App.Skip(TimeSpan.FromSeconds(Boards.CurrentGuildLeaderboard!.TimeLeftInSeconds + 1));
        App.Backend.Do(static call =>
        {
            LeagueWeeks.SetPlayed(call, call.Unix);
            call.Feature<LeagueWeeks>().Look(call);
        });
        WinAndFetch(30);
        // With 100 still taken as seen, a score of 30 would leave nothing to tell. The 30 shows
        // that the new week starts from zero.
        Assert.Equal(30, Boards.UnacknowledgedTrophyCount);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 60)]
    public void What_a_member_has_seen_isnt_told_again_when_he_comes_back(bool hasSeen, int told)
    {
        var club = Join(FoundElsewhere(GuildInviteStatus.Open)).GuildId;
        App.Until(() => Boards.CurrentGuildLeaderboard is not null);
        WinAndFetch(60);
        // The score is 60 in both cases. Seen up to 60 leaves 60 - 60 = 0 to tell, and seen up to
        // nothing leaves all 60.
        if (hasSeen)
            Boards.SetCurrentMemberLastSeenGuildLeaderboardScore(60);
        Wait(Guilds.LeaveCurrentGuildAsync());
        Join(club);
        Boards.Fetch(force: true);
        // Nothing is won after the return, so the 60 must have outlasted the leaving.
        App.Until(() => Boards.CurrentMemberGuildLeaderboardScore == 60);
        Assert.Equal(told, Boards.UnacknowledgedTrophyCount);
    }

    [Fact]
    public void Who_looks_at_the_league_as_its_week_ends_learns_the_result()
    {
        Found("Anteaters");
        App.Until(() => Boards.CurrentGuildLeaderboard is not null);
        App.Backend.Do(static call => LeagueWeeks.SetPlayed(call, LeagueWeeks.Current(call).Ends));
        var standing = App.Get<GuildsManager>().CurrentGuild!.Meta.GuildLeaderboard!;
        Assert.Equal(0, standing.LastEvaluationPeriod);
        // No fetch is forced after this, so the client has to look for the result by itself once
        // the week is over.
        App.Skip(TimeSpan.FromSeconds(Boards.CurrentGuildLeaderboard!.TimeLeftInSeconds + 3));
        // Reads the club afresh on each check, because the standing held above may be an outdated
        // object.
        App.Until(() => App.Get<GuildsManager>().CurrentGuild!.Meta.GuildLeaderboard!.LastEvaluationPeriod > 0);
    }

    /// <summary>
    /// Waits until the score equals count exactly, so it fits only a member who has no trophies yet
    /// in the current week.
    /// </summary>
    private void WinAndFetch(int count)
    {
        Win(count);
        Boards.Fetch(force: true);
        App.Until(() => Boards.CurrentMemberGuildLeaderboardScore == count);
    }

    /// <summary>
    /// Each win carries a new id, so no two of them can be taken for the same one.
    /// </summary>
    private void Win(int count) =>
        App.Backend.Do(call => BackendClubs.AddTrophies(call, Self, $"{Guid.NewGuid()}", count));
}
