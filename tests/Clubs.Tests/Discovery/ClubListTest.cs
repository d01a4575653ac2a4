/*
 * Checks the list of clubs as a player without a club meets it: recommendations, search by name,
 * filters, lost connections, and joining or leaving. Each test calls Open, which starts the app
 * and shows the list, and all but the first then wait for "Word Foxes" as the sign that
 * recommendations have arrived. Connection.NextCut decides which requests fail, IsOnline tells the
 * game whether it is connected, and Answers.Held delays answers. Tests combine these to tell a
 * known loss of connection from a request that merely fails.
 */
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Clubs;

public sealed class ClubListTest : IDisposable
{
    private const string Failed = "The clubs couldn’t be loaded. Is there a connection?";

    /// <summary>
    /// xUnit makes a new instance of the class for each test, so no club, search or cut connection
    /// carries over from one to the next.
    /// </summary>
    private readonly TestApp _app = new(static table => table.AddAllBelowFeatures().AddClubs());

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_list_that_could_not_be_fetched_comes_with_the_connection()
    {
        // Cuts nothing but the recommendations, because Open waits for the membership to be known
        // and that request must get through.
        _app.Connection.NextCut = static url => url.Contains("/recommendation/") ? Cut.BeforeRequest : Cut.None;
        Open();
        _app.Until(() => _app.Stage.HasText(Failed));

        _app.Connection.NextCut = static _ => Cut.None;
        // Goes through false first, so that true is a change the list can react to; nobody taps to
        // try again.
        _app.IsOnline.Value = false;
        _app.IsOnline.Value = true;
        _app.Until(() => _app.Stage.HasText("Word Foxes"));
        Assert.False(_app.Stage.HasText(Failed));
    }

    [Fact]
    public void Who_finds_nothing_reads_what_he_looked_for_and_can_try_another_name()
    {
        Open();
        _app.Until(() => _app.Stage.HasText("Word Foxes"));
        _app.Stage.Tap("SearchField");
        _app.Stage.Type("Hippopotamuses");
        _app.Stage.Press(Key.Enter);
        // The name has 14 letters and is shown as its first 13 with an ellipsis; the 12 of
        // "Hippopotamus" in a later test fit whole.
        _app.Until(() => _app.Stage.HasText("No club is called “Hippopotamuse…”. Maybe one of these?"));
        _app.Run(0.5);
        _app.Stage.Tap("ClubsNotFound/Again");
        _app.Run(0.5);
        Assert.False(_app.Stage.Has("ClubsNotFound"));
        // Typed without tapping the field first: the button must have both emptied it and given it
        // the focus, or the text would not be exactly "x".
        _app.Stage.Type("x");
        Assert.Equal("x", _app.Stage.Text("SearchField/Window"));
    }

    [Fact]
    public void Clubs_are_looked_for_while_the_player_writes()
    {
        Open();
        _app.Until(() => _app.Stage.HasText("Word Foxes"));
        _app.Stage.Tap("SearchField");
        foreach (var letter in "Hippo")
            _app.Stage.Type($"{letter}");
        // The search starts by itself after a pause in writing; Enter is never pressed here.
        _app.Run(1);
        _app.Until(() => _app.Stage.HasText("No club is called “Hippo”. Maybe one of these?"));
    }

    [Fact]
    public void What_is_looked_for_without_a_connection_is_found_once_it_is_back()
    {
        Open();
        _app.Until(() => _app.Stage.HasText("Word Foxes"));
        _app.Connection.NextCut = static _ => Cut.BeforeRequest;
        _app.IsOnline.Value = false;
        _app.Stage.Tap("SearchField");
        // The second between the parts lets a search for "Hippo" be tried offline before "pot" is
        // added. Once the connection is back, the result must be for the whole "Hippopot".
        foreach (var part in (string[])["Hippo", "pot"])
        {
            _app.Stage.Type(part);
            _app.Run(1);
        }
        _app.Until(() => !_app.Stage.Has("Spinner"));
        // Being offline must end the spinner without a dialog getting in the way of the writing.
        Assert.False(_app.Get<DialogManager>().HasDialogs);
        _app.Connection.NextCut = static _ => Cut.None;
        _app.IsOnline.Value = true;
        _app.Until(() => _app.Stage.HasText("No club is called “Hippopot”. Maybe one of these?"));
    }

    [Fact]
    public void A_search_that_fails_lets_the_player_write_on_and_try_again()
    {
        Open();
        _app.Until(() => _app.Stage.HasText("Word Foxes"));
        // IsOnline stays as it is, unlike in the test before, so the failure is shown in the list
        // with a button to try again.
        _app.Connection.NextCut = static _ => Cut.BeforeRequest;
        _app.Stage.Tap("SearchField");
        _app.Stage.Type("Hip");
        _app.Run(1);
        _app.Until(() => _app.Stage.HasText(Failed));
        Assert.False(_app.Stage.HasText("Word Foxes"));
        _app.Stage.Type("po");
        // "Hip" has survived the failure and the field still has the focus, so "po" completes it
        // to "Hippo".
        Assert.Equal("Hippo", _app.Stage.Text("SearchField/Window"));
        _app.Run(1);
        _app.Until(() => _app.Stage.HasText(Failed));

        _app.Connection.NextCut = static _ => Cut.None;
        _app.Stage.Tap("Failed/Again");
        _app.Until(() => _app.Stage.HasText("No club is called “Hippo”. Maybe one of these?"));
    }

    [Fact]
    public void A_search_shows_the_list_from_its_top()
    {
        Open();
        _app.Until(() => _app.Stage.HasText("Word Foxes"));
        var list = _app.Stage.Find("List").Get<LiteScrollRect>()!;
        _app.Get<GuildsUIManager>().UpdateRecommendationList();
        _app.Run(0.5);
        _app.Stage.Drag("List", new(0, 300));
        _app.Run(1);
        // Makes sure the list has really been scrolled; otherwise the zero at the end would prove
        // nothing.
        Assert.True(list.Offset > 50);
        _app.Stage.Tap("SearchField");
        _app.Stage.Type("Hippopotamus");
        _app.Run(1);
        _app.Until(() => _app.Stage.HasText("No club is called “Hippopotamus”. Maybe one of these?"));
        _app.Run(0.1);
        Assert.Equal(0, list.Offset);
    }

    [Fact]
    public void Filters_count_without_a_name_too()
    {
        Open();
        _app.Until(() => _app.Stage.HasText("Word Foxes"));
        var flows = _app.Get<GuildsUIManager>();
        flows.CustomSearchFields = new() { InviteStatus = GuildInviteStatus.Closed };
        _app.Stage.Tap("SearchField");
        _app.Stage.Type("o");
        _app.Stage.Press(Key.Enter);
        _app.Until(() => flows.SearchResults is not null);
        _app.Run(0.5);
        // Counts closed clubs that match "o". Clearing the field must bring more of them, and none
        // that is not closed, which shows that the filter outlives the name. While the results are
        // null the comparison below is false, so the wait goes on.
        var named = flows.SearchResults!.Count;
        _app.Stage.Tap("SearchField/Clear");
        _app.Until(() => flows.SearchResults?.Count > named);
        Assert.All(flows.SearchResults!, static club => Assert.Equal(GuildInviteStatus.Closed, club.InviteStatus));
    }

    [Fact]
    public void Who_has_left_a_club_is_not_counted_in_the_list()
    {
        Open();
        _app.Until(() => _app.Stage.HasText("Word Foxes"));
        var (flows, guilds) = (_app.Get<GuildsUIManager>(), _app.Get<GuildsManager>());
        // The first one has a card that doesn't say how many they are.
        var club = flows
            .FilteredRecommendationsForDiscover.Where(static one => one.InviteStatus == GuildInviteStatus.Open)
            .ElementAt(1);
        // Noted before joining, since joining and leaving may both change the number.
        var before = club.MemberCount;
        _app.Wait(flows.TryJoin(club, JoinSource.Recommended));
        _app.Until(() => guilds.HasValidCurrentGuild);
        _app.Run(1);
        var leaving = guilds.LeaveCurrentGuildAsync();
        _app.Until(() => leaving.IsCompleted && _app.Stage.HasText(club.Name));
        _app.Run(0.5);
        // The name is compared along with the number, so that a different club in the second card
        // cannot pass by chance. With 12 members before, the card must read "12 / 30" again.
        Assert.Equal(
            (club.Name, $"{before} / 30"),
            (_app.Stage.Text("ClubCell_02/Face/Who/Name"), _app.Stage.Text("ClubCell_02/Face/Who/Members"))
        );
    }

    [Fact]
    public void Who_joins_a_club_goes_nowhere_else_before_the_answer()
    {
        // There is no club's page to lead to.
        using var expected = new RecordedLog();
        Open();
        _app.Until(() => _app.Stage.HasText("Word Foxes"));
        var answer = new TaskCompletionSource();
        _app.Answers.Held = asked => asked.RequestId == "post_guild_join" ? answer.Task : Task.CompletedTask;
        _app.Stage.Tap("Join/Join");
        // Two seconds without an answer must leave the loading page up.
        _app.Run(2);
        Assert.True(_app.Stage.Has("LoadingPage"));
        answer.SetResult();
        _app.Until(() => _app.Get<GuildsManager>().IsInGuild && !_app.Stage.Has("LoadingPage"));
    }

    /// <summary>
    /// Brings the app to the open list. The managers are fetched before play begins, and the
    /// membership must be known before the screen is shown; the event that the screen has been
    /// reached comes last, when the list is in place.
    /// </summary>
    private void Open()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<GuildsUIManager>();
        _app.Play();
        _app.Until(() => _app.Get<GuildsManager>().IsMembershipKnown.Value);
        PanelScreen.Show(Content.Load<SceneObject>("clubs/ClubList").WaitInPlace()!);
        _app.Run(0.1);
        GameEventBus.Instance.Dispatch(GuildsScreenReachedEvent.Instance);
    }
}
