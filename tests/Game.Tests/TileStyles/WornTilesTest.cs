/*
 * Tests that the tile style a player wears, and whether styles are shown, survive refusals, lost
 * requests, restarts and late answers. Begin starts the app from the constructor and must be
 * called again after each Restart, as that replaces _app. Styles goes through the field and so
 * follows the new app. A change shows at once and waits in the Outbox until it is sent, so the
 * tests wait for that to empty before they ask the back end again.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;

namespace Lexaloo.Tests.Game;

public sealed class WornTilesTest : IDisposable
{
    private const string Oak = "tileset_oak";

    private readonly RecordedLog _log = new();
    private TestApp _app = new(static table => table.AddAllBelowFeatures());

    public WornTilesTest() => Begin();

    private CustomTilesManager Styles => _app.Get<CustomTilesManager>();

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void A_style_that_isnt_the_players_comes_off_again()
    {
        // Nobody has given the player this style, so it is worn only until the back end's word is
        // in.
        _ = Styles.EquipCustomTileSetAsync(new(Oak, GameId: null, "test"));
        Assert.Equal(Oak, Styles.EquippedTilesetId);
        _app.Until(() => Styles.EquippedTilesetId != Oak && !_app.Get<Outbox>().HasSomethingToSend);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void One_that_was_put_on_without_a_connection_stays_on(bool isOfOlderVersion)
    {
        // Given in the back end itself, so that a style which comes off can't be blamed on the
        // player not owning it.
        _app.Backend.Do(call => call.Feature<Wallet>().Give(call, _app.Get<LoginManager>().HqxId, Oak, "gift"));
        _app.Answers.Lost = static _ => Loss.Request;
        // The older form is written straight into the saved wishes, without a style to go back to;
        // the other way goes through the manager.
        if (isOfOlderVersion)
            Styles.Model.Wishes[0] = new(Oak, Before: null);
        else
            _ = Styles.EquipCustomTileSetAsync(new(Oak, GameId: null, "test"));
        Styles.MarkCustomTileBadgeFtueSeen();
        _app.Run(6);

        // No request got through before this, so the wish has to come from what the app has
        // stored.
        _app = _app.Restart();
        Begin();
        _app.Until(() => !_app.Get<Outbox>().HasSomethingToSend);
        // Asks the back end once more, so the check doesn't rest on the local wish alone.
        Fetch();
        Assert.Equal(Oak, Styles.EquippedTilesetId);
    }

    [Fact]
    public void What_the_back_end_has_said_before_doesnt_take_one_off_again()
    {
        _app.Backend.Do(call => call.Feature<Wallet>().Give(call, _app.Get<LoginManager>().HqxId, Oak, "gift"));
        var answer = new TaskCompletionSource();
        _app.Answers.Held = request => request.RequestId == "get_custom_tiles_user" ? answer.Task : Task.CompletedTask;
        var look = Styles.FetchUserData();
        // Lets the request for the user's data go out before the style is put on, which makes its
        // held answer the older one.
        _app.Run(1);
        _ = Styles.EquipCustomTileSetAsync(new(Oak, GameId: null, "test"));
        _app.Until(() => !_app.Get<Outbox>().HasSomethingToSend);
        answer.SetResult();
        _app.Until(() => look.IsCompleted);
        Assert.Equal(Oak, Styles.EquippedTilesetId);
    }

    [Fact]
    public void A_new_device_shows_the_worn_one_also_when_it_learns_last_which_there_are()
    {
        _app.Backend.Do(call => call.Feature<Wallet>().Give(call, _app.Get<LoginManager>().HqxId, Oak, "gift"));
        _ = Styles.EquipCustomTileSetAsync(new(Oak, GameId: null, "test"));
        _app.Until(() => !_app.Get<Outbox>().HasSomethingToSend);
        Styles.Model.StaticData.Clear();
        var shown = "";
        // Keeps what was shown at the latest event. If the last event came before the styles were
        // known, shown would stay wrong although the manager is right by now.
        var told = new Heard<TileStyleChangedEvent>(_ =>
            shown = Styles.GetShownStyle(game: null, isLocalPlayer: true).TilesetId
        );
        _ = Styles.FetchCustomTilesData(force: true);
        _app.Until(() => Styles.HasStyles);
        Assert.NotEmpty(told.Events);
        Assert.Equal(Oak, shown);
    }

    [Fact]
    public void Boards_without_styles_stay_so_while_the_back_end_does_not_know_it()
    {
        _app.Answers.Lost = static request =>
            request.RequestId == "put_custom_tiles_toggle" ? Loss.Request : Loss.Nothing;
        _ = Styles.SetDisplayToggle(false);
        _app.Run(6);
        // The back end never got the change, so what it answers here still has the old setting and
        // must not win.
        Fetch();
        Assert.False(Styles.IsDisplayEnabled);

        _app = _app.Restart();
        Begin();
        _app.Until(() => !_app.Get<Outbox>().HasSomethingToSend);
        Fetch();
        Assert.False(Styles.IsDisplayEnabled);
    }

    /// <summary>
    /// The continuation runs for a failed fetch too and gives true, so Wait doesn't throw for it.
    /// </summary>
    private void Fetch() => _app.Wait(Styles.FetchUserData().ContinueWith(_ => true));

    private void Begin()
    {
        _ = Styles;
        _app.Play();
        // Both the list of styles and the player's own data are needed before a test may change
        // anything.
        _app.Until(() => Styles.HasStyles && Styles.HasUserData);
    }
}
