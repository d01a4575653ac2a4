/*
 * Opens the profile of the player or of an opponent in a running app and reads the texts on the
 * stage. The constructor signs in first, because the answers prepared for the back end are keyed
 * by the player's id. A test then sets up the answer, the experiment or the stored data, and only
 * after that spawns the dialog, which shows the outcome once the app has run on. The test of the
 * bar needs no dialog and sets up its view model directly.
 */
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Simulation.Words;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.People;

public sealed class ProfileTest : IDisposable
{
    private static readonly HqxId Maya = new(1007);

    private readonly TestApp _app = new(static table =>
        table
            .AddProfilesAndBelow()
            .Add(static _ => new DictionaryFolder(Path.Combine(Repository.Root, "artifacts/content/dictionaries")))
    );

    /// <summary>
    /// xUnit makes a new instance for each test case, so each starts with its own app. The wait is
    /// needed because the tests read the current user without a check for null.
    /// </summary>
    public ProfileTest()
    {
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<MyProfileUIManager>();
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
    }

    public void Dispose() => _app.Dispose();

    /// <summary>
    /// An average of 389.9 is awaited as 389, so it is cut and not rounded up to 390. The graph's
    /// entries come out of order, and its 25.0 is the entry with the highest key, 5, not the mean
    /// of the five, which is 20.
    /// </summary>
    [Fact]
    public void The_own_profile_follows_what_the_back_end_counts()
    {
        var self = _app.Get<UserManager>().CurrentUserId;
        _app.Answers.Answer(
            "get_pellow_stats",
            $$$"""
            {"{{{self}}}":{"averageGameScore":389.9,"uniqueWordsCount":1824,"winLossCount":{"winCount":10},
            "longestWord":{"word":"blueberry","score":62},"longestWordLastMonth":{"word":"berry","score":9},
            "moveScoreGraph":{"2":20,"1":10,"3":15,"4":30,"5":25} } }
            """
        );
        _app.Get<DialogManager>().SpawnDialogWithData<MyProfileViewModel>();
        _app.Until(() => _app.Stage.HasText("389"));
        _app.Run(1);
        Assert.Equal("1,824", _app.Stage.Text("Words/Number"));
        Assert.Equal(("10 won", "25.0"), (_app.Stage.Text("WonText"), _app.Stage.Text("Graph/Average")));
        Assert.Equal("62", _app.Stage.Text("LongestPoints"));
        // The longest word has two scores, 62 in all and 9 for the last month, and the tap changes
        // from one to the other.
        _app.Stage.Tap("Month");
        Assert.Equal("9", _app.Stage.Text("LongestPoints"));
    }

    /// <summary>As the number above them asks for.</summary>
    [Fact]
    public void What_is_counted_is_named_in_the_singular_or_the_plural()
    {
        var self = _app.Get<UserManager>().CurrentUserId;
        // Three counts are 1 and ask for the singular, while the streak of 2 asks for the plural,
        // so both forms are checked in one dialog.
        _app.Answers.Answer(
            "get_pellow_stats",
            $$$"""{"{{{self}}}":{"uniqueWordsCount":1,"uniqueScarceWordsCount":1,"playedAll7TilesCount":1,"currentWinStreak":2} }"""
        );
        _app.Get<DialogManager>().SpawnDialogWithData<MyProfileViewModel>();
        _app.Until(() => _app.Stage.HasText("different word"));
        Assert.Equal("wins in a row", _app.Stage.Text("InARow/What"));
        Assert.Equal(("rare word", "7-tile move"), (_app.Stage.Text("Scarce/What"), _app.Stage.Text("Bingos/What")));
    }

    /// <summary>
    /// Nine words are a small share of all those with three letters, yet it must read 1%. The
    /// answer has no count for two letters, and that stays at 0%.
    /// </summary>
    [Fact]
    public void Who_has_played_a_few_short_words_of_many_knows_more_than_none()
    {
        var self = _app.Get<UserManager>().CurrentUserId;
        _app.Answers.Answer("get_pellow_stats", $$$"""{"{{{self}}}":{"unique3LetterWordsCount":9} }""");
        _app.Get<DialogManager>().SpawnDialogWithData<MyProfileViewModel>();
        // Text is read only once the element is there, as the dialog may not have built it at the
        // first try.
        _app.Until(() => _app.Stage.Has("ThreePercent") && _app.Stage.Text("ThreePercent") == "1%");
        Assert.Equal("0%", _app.Stage.Text("TwoPercent"));
    }

    [Fact]
    public void Nobody_reads_that_he_has_won_nothing_before_the_back_end_says_so()
    {
        // As on a new device.
        _app.Get<PlayerStatsManager>().Prune(new HashSet<HqxId>());
        var answer = new TaskCompletionSource();
        // Holds back the answer about the stats until the test completes the task. Other requests
        // get a completed task and go through at once.
        _app.Answers.Held = request => request.RequestId == "get_pellow_stats" ? answer.Task : Task.CompletedTask;
        _app.Get<DialogManager>().SpawnDialogWithData<MyProfileViewModel>();
        _app.Run(2);
        // While the answer is out, a wheel stands in the place of the figures. A zero shown here
        // would be a claim that nobody has confirmed.
        Assert.Equal((true, false), (_app.Stage.Has("Awaited/Place/Wheel"), _app.Stage.HasText("0 won")));
        answer.SetResult();
        _app.Until(() => _app.Stage.HasText("0 won"));
        Assert.False(_app.Stage.Has("Awaited"));
    }

    /// <summary>
    /// The answer has a highest score but no average. A missing average is shown as a dash, so that
    /// it can't be taken for an average of 0.
    /// </summary>
    [Fact]
    public void Who_has_played_games_of_a_few_moves_alone_has_a_best_one_but_no_average()
    {
        var self = _app.Get<UserManager>().CurrentUserId;
        _app.Answers.Answer("get_pellow_stats", $$$"""{"{{{self}}}":{"highestGameScore":{"score":306} } }""");
        _app.Get<DialogManager>().SpawnDialogWithData<MyProfileViewModel>();
        _app.Until(() => _app.Stage.HasText("306"));
        Assert.Equal("–", _app.Stage.Text("Average/Number"));
    }

    [Fact]
    public void The_own_profile_says_by_which_name_others_find_the_player()
    {
        var self = _app.Get<UserManager>().CurrentUser!;
        var names = new Dictionary<string, object?> { ["first_name"] = "Ben", ["last_name"] = "Carter" };
        // The new name has to be stored before the dialog opens, as the test allows only a short
        // run after that.
        Assert.NotNull(_app.Wait(_app.Get<ProfileManager>().UpdateProfile(self.Profile!, names)));
        _app.Get<DialogManager>().SpawnDialogWithData<MyProfileViewModel>();
        _app.Run(1);
        Assert.Equal("Ben Carter", _app.Stage.Text("Info/Who/Name"));
        // The details begin with the account's name after an @ on a line of its own, while the
        // heading has the first and last name.
        Assert.StartsWith($"@{self.Name}\n", _app.Stage.Text("Info/Who/Details"), StringComparison.Ordinal);
    }

    [Fact]
    public void The_own_profile_has_what_another_device_has_changed()
    {
        var self = _app.Get<UserManager>().CurrentUserId;
        // Changes the row behind the app's back after the sign-in, so the new name can only come
        // from asking the back end again.
        _app.Backend.Do(call => call.Data.Run($"update players set name = 'Maya1' where id = {self.Value}"));
        _app.Get<DialogManager>().SpawnDialogWithData<MyProfileViewModel>();
        _app.Run(1);
        Assert.Equal("Maya1", _app.Stage.Text("Info/Who/Name"));
    }

    [Fact]
    public void The_own_profile_shows_what_the_player_owns_also_when_it_comes_later()
    {
        _app.Get<DialogManager>().SpawnDialogWithData<MyProfileViewModel>();
        _app.Run(1);
        _app.Stage.Tap("YourThings");
        string[] counts =
        [
            "HelperCount_01/Count",
            "HelperCount_02/Count",
            "HelperCount_03/Count",
            "HelperCount_04/Count",
        ];
        // The counts may arrive after the tab has opened, so this waits until the heading says 24
        // and all four helpers say 3. Has comes before Text because a cell may not exist yet.
        _app.Until(() =>
            _app.Stage.Text("InventoryStickers/Heading/Owned") == "24"
            && Array.TrueForAll(counts, count => _app.Stage.Has(count) && _app.Stage.Text(count) == "3")
        );
        _app.Run(1);

        TapFarDown("StickerCellLarge_01");
        _app.Until(() => _app.Stage.Has("InventoryItem/Title"));
        _app.Run(1);
        Assert.Equal("Hello", _app.Stage.Text("InventoryItem/Title"));
        // The primary button closes the item, as the last check shows.
        _app.Stage.Tap("InventoryItem/Primary");
        _app.Run(1);
        Assert.False(_app.Stage.Has("InventoryItem"));
    }

    /// <summary>
    /// The player owns stickers, and hats and shoes bring up no heading here. In the first case the
    /// stickers are listed under cosmetics alone, so only YOUR STYLE shows. In the second they are
    /// listed twice and the first category, awards, gets them. In the third no category lists them,
    /// so neither heading nor stickers appear, and a category without sections does no harm.
    /// </summary>
    [Theory]
    [InlineData(
        """[{"category":"awards","sections":["hats"]},{"category":"cosmetics","sections":["shoes","stickers"]}]""",
        "YOUR STYLE"
    )]
    [InlineData(
        """[{"category":"awards","sections":["stickers","hats"]},{"category":"cosmetics","sections":["stickers"]}]""",
        "AWARDS"
    )]
    [InlineData("""[{"category":"awards","sections":["hats","shoes"]},{"category":"cosmetics"}]""", null)]
    public void Things_stand_once_under_the_heading_of_their_category_and_no_heading_stands_alone(
        string order,
        string? heading
    )
    {
        // The order is chosen before the dialog is spawned, so that the dialog is built with it.
        _app.Choose(ExvoOptimizations.Inventory, ("enabled", "true"), ("category_order", order));
        _app.Get<DialogManager>().SpawnDialogWithData<MyProfileViewModel>();
        _app.Run(1);
        _app.Stage.Tap("YourThings");
        _app.Run(1);
        string[] headings = ["AWARDS", "YOUR STYLE"];
        // Compares the whole list of headings found, so a second heading would fail the test as
        // well as a missing one.
        Assert.Equal(heading is null ? [] : [heading], headings.Where(text => _app.Stage.HasText(text)));
        Assert.Equal(heading is not null, _app.Stage.Has("InventoryStickers_01"));
    }

    [Fact]
    public void New_things_have_a_mark_until_the_player_has_looked_at_them()
    {
        var stickers = GetTurtle();
        _app.Get<DialogManager>().SpawnDialogWithData<MyProfileViewModel>();
        _app.Run(1);
        Assert.Equal("1", _app.Stage.Text("YourThings/New"));
        _app.Stage.Tap("YourThings");
        _app.Run(1);
        Assert.True(_app.Stage.Has("StickerCellLarge_01/New"));
        // Tapping the sticker counts as having looked at it: the mark on the tab goes and the
        // count of unseen ones falls to 0.
        TapFarDown("StickerCellLarge_01");
        _app.Run(1);
        Assert.Equal((false, 0), (_app.Stage.Has("YourThings/New/Number"), stickers.UnseenStickerCount));
    }

    /// <summary>
    /// Lets more than the five seconds pass three times: with the tab closed, with the tab open but
    /// the sticker out of view, and with the sticker in view. Only the last may take the mark away.
    /// </summary>
    [Fact]
    public void New_things_are_no_news_after_five_seconds_before_the_players_eyes()
    {
        GetTurtle();
        _app.Get<DialogManager>().SpawnDialogWithData<MyProfileViewModel>();
        _app.Run(6);
        Assert.True(_app.Stage.Has("YourThings/New/Number"));
        _app.Stage.Tap("YourThings");
        _app.Run(6);
        // They lie further down.
        Assert.True(_app.Stage.Has("YourThings/New/Number"));
        // Turns the page far enough to bring the new sticker into view, without tapping it, so
        // that only the time can clear the mark.
        _app.Stage.Turn("Page", notches: -30);
        _app.Run(6);
        Assert.False(_app.Stage.Has("YourThings/New/Number"));
    }

    [Fact]
    public void Two_players_are_compared_by_game_and_in_all()
    {
        var self = _app.Get<UserManager>().CurrentUserId;
        // The key names whose figures they are first and the opponent second, so both directions
        // are given. Only the player has a score for the last game.
        _app.Answers.Answer(
            "get_pellow_stats_head_to_head",
            $$$"""
            {"{{{self}}}_{{{Maya}}}":{"winLossCount":{"winCount":6},"totalScore":2841,"lastGameScoreAgainst":{"score":312},
            "moveScoreGraph":{"1":10,"2":20,"3":15,"4":30,"5":25},"dlPlayed":0.54,"twPlayed":0},"{{{Maya}}}_{{{self}}}":{"winLossCount":{"winCount":5},"totalScore":2796,
            "dlPlayed":0.46,"twPlayed":1}}
            """
        );
        // Maya has to be fetched first, because the dialog is given the user that GetUser finds.
        _app.Wait(FetchMaya());
        _app.Get<DialogManager>().SpawnDialogWithData<OpponentProfileViewModel>(_app.Get<UserManager>().GetUser(Maya));
        _app.Until(() => _app.Stage.HasText("2,841"));
        _app.Run(1);
        // Shares of 0.54 and 0.46 become 54 : 46. For DW both sides lack a value and no numbers
        // follow, whereas the 0 given for TW counts as a value and makes 0 : 100.
        Assert.Equal(("6", "5"), (_app.Stage.Text("Score/Mine"), _app.Stage.Text("Score/Theirs")));
        // Neither has covered any double word.
        Assert.Equal(
            ("DL 54 : 46", "DW", "TW 0 : 100"),
            (_app.Stage.Text("DlText"), _app.Stage.Text("DwText"), _app.Stage.Text("TwText"))
        );
        // Between 9 and 31 points a move.
        Assert.Equal(
            ("25.0", "31", "20", "9"),
            (
                _app.Stage.Text("Bottom/Graph/Average"),
                _app.Stage.Text("Bottom/Graph/Highest"),
                _app.Stage.Text("Bottom/Graph/Halfway"),
                _app.Stage.Text("Bottom/Graph/Lowest")
            )
        );
        // The last game has no graph. The player's 312 comes from the answer, and the opponent,
        // for whom none was sent, gets 0.
        _app.Stage.Tap("Last");
        Assert.False(_app.Stage.Has("Bottom/Graph"));
        Assert.Equal(("312", "0"), (_app.Stage.Text("Score/Mine"), _app.Stage.Text("Score/Theirs")));
    }

    [Fact]
    public void Whoever_is_unpleasant_is_muted_from_the_profile()
    {
        _app.Wait(FetchMaya());
        var maya = _app.Get<UserManager>().GetUser(Maya)!;
        _app.Get<DialogManager>().SpawnDialogWithData<OpponentProfileViewModel>(maya);
        _app.Run(1);
        _app.Stage.Tap("Safety");
        _app.Run(1);
        _app.Stage.Tap(text: "Mute");
        // Waits until the conversation itself is muted, so that the menu opened next is built from
        // the new state.
        _app.Until(() =>
            _app.Get<ConversationManager>().GetConversationForPartner(maya.BriskoAccountId) is { IsMuted: true }
        );
        _app.Run(1);
        _app.Stage.Tap("Safety");
        _app.Run(1);
        Assert.True(_app.Stage.HasText("Unmute"));
        Assert.False(_app.Stage.HasText("Mute"));
    }

    /// <summary>
    /// The widths add up to the bar's 300. With ten wins alone, the losses still get 50 and the
    /// wins the other 250, while ties get nothing as long as there are none. Without any games wins
    /// and losses share the bar evenly, and three equal counts get 100 each.
    /// </summary>
    [Theory]
    [InlineData(10, 0, 0, "250 0 50")]
    [InlineData(0, 0, 0, "150 0 150")]
    [InlineData(10, 10, 10, "100 100 100")]
    public void Of_each_result_some_of_the_bar_shows(int won, int tied, int lost, string widths)
    {
        var bar = new SceneObject("Bar");
        // The model takes its widths from this box, so the size must be set before Initialize.
        bar.Box!.SizeDelta = new(300, 20);
        var model = bar.Add<WinTieLossViewModel>();
        model.BarContainer = bar.Box;
        var games = new WinLossCountResponse
        {
            WinCount = won,
            TieCount = tied,
            LossCount = lost,
        };
        model.Initialize(new StatsModel { Stats = new() { WinLossCount = games } });
        Assert.Equal(widths, $"{model.WinBarWidth:0} {model.TieBarWidth:0} {model.LossBarWidth:0}");
    }

    /// <summary>
    /// The result is true whatever the fetch brings, so it says nothing about whether Maya was
    /// found.
    /// </summary>
    private async Task<bool> FetchMaya()
    {
        await _app.Get<UserManager>().FetchUsersAndProfilesByHqxIds(UserGroup.Miscellaneous, [Maya]);
        return true;
    }

    /// <summary>The player gets a sticker that he hasn't seen.</summary>
    private void TapFarDown(string thing)
    {
        // The thing lies below the part of the page that shows, so the page is turned and the app
        // runs on before the tap.
        _app.Stage.Turn("MyProfile/Screen/Sheet/Panel/Page", -3);
        _app.Run(1);
        _app.Stage.Tap(thing);
    }

    /// <summary>
    /// Puts a turtle sticker into the back end's inventory and returns once the app counts it as
    /// the one unseen sticker.
    /// </summary>
    private StickersManager GetTurtle()
    {
        var stickers = _app.Get<StickersManager>();
        // The first inventory must have arrived before the row is added, so that the turtle is new
        // compared with it.
        _app.Until(() => stickers.InventoryOrderedOwnedStickers.Any());
        var player = _app.Get<LoginManager>().HqxId;
        _app.Backend.Do(call =>
            call.Data.Run($"insert into inventory values ({player.Value}, 'sticker_turtle', 1, {call.Unix}, null)")
        );
        var inventory = _app.Get<EconomyManager>().FetchCurrentUserInventory();
        _app.Until(() => inventory.IsCompleted && stickers.UnseenStickerCount == 1);
        return stickers;
    }
}
