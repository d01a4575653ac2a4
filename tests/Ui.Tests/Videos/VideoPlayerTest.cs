/*
 * Checks the video player by what it reports and what its buttons do. Show puts a player on a
 * page, initialises it with callbacks that write to _heard and _isThere, and runs briefly so that
 * the film can be prepared. The tests then tap the controls and let the stage run for parts of the
 * film's length, comparing the order of the reports, the time in the film and the fading of the
 * controls.
 */
using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class VideoPlayerTest : ViewTest
{
    private readonly List<string> _heard = [];
    /// <summary>
    /// Stays null until the player has said whether the film could be prepared.
    /// </summary>
    private bool? _isThere;

    protected override void AddManagers(ManagerTable table) => table.AddNavigation();

    [Fact]
    public void A_film_is_seen_to_its_end_and_once_more()
    {
        var player = Show(new("films/points") { Autoplay = true, EnableControls = true });
        var film = player.VideoPlayer.Film!;
        Assert.True(film.Sound!.Seconds > 0);
        var first = player.VideoPlayer.Screen.Texture;
        Stage.Run(film.Seconds / 2);
        Assert.NotSame(first, player.VideoPlayer.Screen.Texture);
        // One second more than the film needs, so that the last quarter and the end are surely
        // reported.
        Stage.Run(film.Seconds / 2 + 1);
        Assert.Equal(["play False", "quarter 1", "quarter 2", "quarter 3", "quarter 4", "end"], _heard);
        Assert.False(player.IsPlaying);

        _heard.Clear();
        Stage.Tap("Playback");
        // At 0.3 of its length the film is past the first quarter and short of the second. The
        // quarters are reported anew in each run.
        Stage.Run(film.Seconds * 0.3f);
        Assert.Equal(["play True", "quarter 1"], _heard);
    }

    [Fact]
    public void One_that_repeats_goes_on_from_where_it_was_stopped()
    {
        var player = Show(
            new("films/points")
            {
                Autoplay = true,
                EnableControls = true,
                ShouldRepeat = true,
            }
        );
        // The film has begun again and is about one second into its second round. With the 0.6
        // seconds below, the time when it is stopped lies between 1 and 2.
        Stage.Run(player.VideoPlayer.Film!.Seconds + 1);
        // The controls have faded by now; a tap on the film brings them back, and the wait lets
        // them appear before Playback is used.
        Stage.Tap("Film");
        Stage.Run(0.6f);
        Stage.Tap("Playback");
        var time = player.VideoPlayer.Time;
        Stage.Tap("Playback");
        Assert.InRange(time, 1, 2);
        Assert.InRange(player.VideoPlayer.Time, time, time + 0.1f);
    }

    [Fact]
    public void Its_buttons_stop_it_move_it_and_switch_its_sound_and_go_when_nobody_needs_them()
    {
        var player = Show(new("films/points") { EnableControls = true });
        Assert.True(player.IsMuted);
        Stage.Tap("Sound");
        Assert.False(player.IsMuted);
        Stage.Tap("Playback");
        Stage.Run(1);
        Stage.Tap("Playback");
        Assert.Equal(["play True", "pause"], _heard);
        Assert.InRange(player.VideoPlayer.Time, 1, 1.2f);
        Stage.Tap("Controls/Back");
        Assert.Equal(0, player.VideoPlayer.Time);

        Stage.Tap("Playback");
        // Six seconds without a touch are enough for the controls to fade while the film plays.
        Stage.Run(6);
        Assert.Equal(0, player.ControlParent.Alpha);
        Stage.Tap("Film");
        Stage.Run(1);
        Assert.Equal(1, player.ControlParent.Alpha);
    }

    /// <summary>
    /// The first run ends with the film and the second starts from Replay instead of Playback; the
    /// controls must fade after that start as well.
    /// </summary>
    [Fact]
    public void Its_buttons_go_in_the_second_run_too()
    {
        var poster = new AssetRef<Sprite>("stickers/owl");
        var player = Show(new("films/points") { Poster = poster, EnableControls = true });
        Stage.Tap("Playback");
        Stage.Run(player.VideoPlayer.Film!.Seconds + 1);
        Stage.Tap("Replay");
        Stage.Run(6);
        Assert.Equal(0, player.ControlParent.Alpha);
    }

    [Fact]
    public void It_fills_the_screen_until_the_player_goes_back()
    {
        var player = Show(new("films/points") { EnableControls = true });
        var (parent, size) = (player.Object.Parent, player.Box!.Area.Size);
        Stage.Tap("Controls/Screen");
        Stage.Run(0.1f);
        // To fill the screen the player moves to another parent, so the way back has to restore
        // both parent and size. OnBackButton returns true because it used the key.
        Assert.NotSame(parent, player.Object.Parent);
        Assert.Equal(375, player.Box.Area.Width, 1f);
        Assert.True(player.OnBackButton());
        Stage.Run(0.1f);
        Assert.Equal((parent, size), (player.Object.Parent, player.Box.Area.Size));
    }

    [Fact]
    public void Whoever_waits_for_a_film_that_isnt_there_hears_of_it()
    {
        Show(new("films/nothing") { Autoplay = true });
        Assert.False(_isThere);
        // The missing film is also reported as an error, which is taken here, and once only.
        Assert.Single(Stage.TakeErrors());
    }

    /// <summary>
    /// The callbacks are put in over those of the data, so a test can't pass its own.
    /// </summary>
    private VideoPlayerControllerViewModel Show(VideoPlayerDataModel data)
    {
        Views.Template(
            "Page",
            """<Template size="300 300"><Use template="common/VideoPlayer" at="center"/></Template>"""
        );
        var player = Stage.Show("Page").Below<VideoPlayerControllerViewModel>().Single();
        player.Initialize(
            data with
            {
                PrepareCallback = isThere => _isThere = isThere,
                OnPlay = byPlayer => _heard.Add($"play {byPlayer}"),
                OnPause = _ => _heard.Add("pause"),
                OnQuartileViewed = quarter => _heard.Add($"quarter {quarter}"),
                OnVideoCompleted = _ => _heard.Add("end"),
            }
        );
        // By the time this returns, PrepareCallback has been called and a film with Autoplay has
        // started.
        Stage.Run(0.05f);
        return player;
    }
}
