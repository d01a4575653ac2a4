/*
 * Tests who is suggested as a partner and how players are found by name, in an app whose answers
 * can be replaced, held back or lost. Each test calls Begin, which makes both managers before play
 * starts and waits for a current user. Rows and answers that the first fetch must meet are set
 * before Begin. The checks read the managers' lists anew after each change, with Until or Run
 * letting the app work in between.
 */
using Brisko.ProtoDB;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Simulation;

namespace Lexaloo.Tests.Game;

public sealed class SuggestionTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly TestApp _app = new(table => table.AddAllBelowFeatures());

    private DiscoverManager Suggestions => _app.Get<DiscoverManager>();

    private UserSearchUIManager Search => _app.Get<UserSearchUIManager>();

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void A_new_player_is_offered_partners_who_play_as_he_does()
    {
        Begin();
        _app.Until(() => Suggestions.DiscoverUsers.Any());
        Assert.True(Suggestions.DiscoverUsers.Count(user => user.Level < 10) >= 3);
        var first = Suggestions.DiscoverUsers.First();
        Assert.Equal("Quick to answer", Suggestions.GetSubtitleForDiscoverCard(first));

        // The flag is set on the very object that the list gave out, and the list is read again at
        // once, so blocking has to work without another fetch. Muting goes by the account's id
        // instead and is awaited first.
        first.UserGroups |= UserGroup.BlockedUser;
        Assert.DoesNotContain(first, Suggestions.DiscoverUsers);
        var second = Suggestions.DiscoverUsers.First();
        _app.Wait(_app.Get<ConversationManager>().MuteConversation(second.BriskoAccountId));
        Assert.DoesNotContain(second, Suggestions.DiscoverUsers);
    }

    [Fact]
    public void Home_gets_the_first_ones_though_others_are_asked_for_meanwhile()
    {
        _ = Suggestions;
        var (first, second) = (new TaskCompletionSource(), new TaskCompletionSource());
        var asked = 0;
        // The counter only goes up for requests for candidates, as the first arm lets others pass.
        // The first of them waits for first and later ones wait for second, so the test decides
        // when each answer arrives.
        _app.Answers.Held = request =>
            request.RequestId != "post_users_discover_candidates" ? Task.CompletedTask
            : ++asked == 1 ? first.Task
            : second.Task;
        Begin();
        _app.Until(() => asked == 1);
        // The changed locale calls for new candidates while the first answer is still held.
        GameEventBus.Instance.Dispatch(new Lexaloo.App.UserLocaleChangedEvent());
        first.SetResult();
        _app.Until(() => asked == 2);
        // The second answer is still held here, so being ready and having items can only come from
        // the first.
        Assert.True(Suggestions.WhenReady.IsCompleted);
        Assert.NotEmpty(Suggestions.Items);
        second.SetResult();
    }

    [Fact]
    public void No_more_are_suggested_than_the_rows_say()
    {
        // The row has to be there before Begin, since the first fetch already follows it.
        _app.AddRows(new ProtoSetting { Id = "DiscoverMaxCandidates", StringValue = "2" });
        Begin();
        _app.Until(() => Suggestions.DiscoverUsers.Any());
        Assert.Equal(2, Suggestions.DiscoverUsers.Count());
    }

    [Fact]
    public void Whoever_plays_with_all_who_were_suggested_finds_others()
    {
        Begin();
        _app.Until(() => Suggestions.DiscoverMatches.Count > 0);
        // Looking for another match of the day brings others too.
        _app.Get<SettingsManager>().SetSettingEnabled(SettingsListItem.MatchOfTheDay, false);
        var games = _app.Get<GamesManager>();
        foreach (var user in Suggestions.DiscoverMatches)
            _app.Wait(games.CreateStandardGame(user.HqxId, GameCreateType.DiscoverBeginner, GameType.Classic));
        _app.Until(() => Suggestions.DiscoverMatches.Count > 0);
    }

    [Fact]
    public void Who_wants_to_meet_nobody_is_left_alone()
    {
        Begin();
        _app.Until(() => Suggestions.DiscoverUsers.Any());
        _app.Wait(SetOptOut(true));
        // From here on a request for candidates would be listed in Asked and fail, so an empty
        // Asked after the event shows that none was made.
        _app.Answers.Answer("post_users_discover_candidates", _ => throw new InvalidOperationException("asked"));
        GameEventBus.Instance.Dispatch(new Lexaloo.App.UserLocaleChangedEvent());
        _app.Run(1);
        Assert.Empty(_app.Answers.Asked);
        Assert.Empty(Suggestions.Items);

        _app.Wait(SetOptOut(false));
        // The replaced answer still throws, so these items can't come from a new answer to that
        // request.
        Assert.NotEmpty(Suggestions.Items);
    }

    [Fact]
    public void Who_wants_to_meet_nobody_keeps_his_partners_on_each_device_until_he_wants_people_again()
    {
        const int Partner = 1001;
        const int Person = 987002;
        // With two dollar signs a single brace is plain JSON and a double one inserts a value. The
        // answer names 1001 and 987002 in that order, and the checks compare the order too.
        _app.Answers.Answer(
            "post_users_discover_candidates",
            $$"""{"candidates":[{"id":{{Partner}},"image":"x"},{"id":{{Person}},"image":"x"}]}"""
        );
        Begin();
        _app.Until(() => Suggestions.HasAsked.Value);
        Assert.Equal([Partner, Person], Suggested());
        _app.Wait(SetOptOut(true));
        Assert.Equal([Partner], Suggested());

        // On a device that knows nobody yet.
        Suggestions.Model.DiscoverCandidateIds = [];
        // With the known ids emptied, the event has to bring the candidates again. The same answer
        // still names both, so leaving out 987002 is up to the app.
        GameEventBus.Instance.Dispatch(new Lexaloo.App.UserLocaleChangedEvent());
        _app.Until(() => Suggestions.DiscoverUsers.Any());
        Assert.Equal([Partner], Suggested());
        Assert.Empty(Suggestions.Items);

        _app.Wait(SetOptOut(false));
        _app.Until(() => Suggestions.DiscoverUsers.Count() == 2);

        // Reads the list at each call, so that each check sees the present state.
        long[] Suggested() => [.. Suggestions.DiscoverUsers.Select(static user => user.HqxId.Value)];
    }

    [Theory]
    [InlineData("en", true)]
    [InlineData("pt", false)]
    public void Nobody_is_surprised_by_a_game_while_there_is_nobody_who_plays_his_languages(
        string plays,
        bool isOffered
    )
    {
        // The only candidate plays the language of the test case: with "en" the surprise match is
        // offered, with "pt" it isn't, while other ways to find a match remain in both cases.
        _app.Answers.Answer(
            "post_users_discover_candidates",
            $$"""{"candidates":[{"id":987002,"image":"x","locale":"{{plays}}"}]}"""
        );
        Begin();
        _app.Until(() => Suggestions.HasAsked.Value);
        Assert.Equal(isOffered, Suggestions.DiscoverCandidates.Contains(DiscoverCandidate.PickMyMatch));
        Assert.NotEmpty(Suggestions.DiscoverCandidates);
    }

    [Fact]
    public void Friends_are_found_at_once_and_others_by_their_whole_name()
    {
        Begin();
        var users = _app.Get<UserManager>();
        _app.Until(() => users.WhenCurrentUserRecentOpponents.IsCompleted);
        // This opponent is known only on the device, so finding him needs no answer. His accent is
        // there on purpose: "hoove" below has to match "Hoové".
        users.GetOrAddUser(new HqxId(4711), UserGroup.RecentOpponents).Name = "Hoovér";
        var changes = 0;
        Search.ResultsChanged += () => changes++;
        Search.Search("hoo");
        Assert.Equal(["Hoovér"], Names());
        Assert.True(Search.IsFetchUserInProgress);
        Search.Search("hoot");
        // "Hoovér" doesn't contain "hoot", so the list is empty until the answer brings the player
        // of that name.
        Assert.Empty(Names());
        _app.Run(0.6);
        _app.Until(() => !Search.IsFetchUserInProgress);
        Assert.Equal(["Hoot"], Names());
        // Counts over both searches and what was fetched for them, so a needless extra notice
        // fails here as well.
        Assert.Equal(4, changes);

        // What was found for one text is no answer to the next.
        Search.Search("hoove");
        Assert.Equal(["Hoovér"], Names());
        Search.Search("");
        // Clearing the text ends the search at once, with no Run or Until between.
        Assert.False(Search.IsFetchUserInProgress);

        string?[] Names() => [.. Search.SearchResults.Select(user => user.Name)];
    }

    [Fact]
    public void Without_a_connection_nobody_says_that_there_is_no_such_player_before_it_is_back()
    {
        Begin();
        // Only the search by name is lost; the rest of the app keeps its connection.
        _app.Answers.Lost = static request =>
            request.RequestId == "get_users_by_username" ? Loss.Request : Loss.Nothing;
        Search.Search("nobody at all");
        _app.Run(30);
        // Both hold at once: the search has failed so far and is still being tried. Once requests
        // get through again it must finish without a new call to Search.
        Assert.Equal((true, true), (Search.HasFailed, Search.IsFetchUserInProgress));
        _app.Answers.Lost = null;
        _app.Run(30);
        _app.Until(() => !Search.IsFetchUserInProgress);
        Assert.False(Search.HasFailed);
    }

    /// <summary>
    /// Gives the awaited call a result, so that Wait has a value to return.
    /// </summary>
    private async Task<bool> SetOptOut(bool isOut)
    {
        await Suggestions.SetOptOutStatus(isOut);
        return true;
    }

    /// <summary>
    /// The managers are touched before Play so that they exist when the first events of the start
    /// come.
    /// </summary>
    private void Begin()
    {
        _ = Suggestions;
        _ = Search;
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
    }
}
