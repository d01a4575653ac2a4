/*
 * Follows new players from the guest button to the first words and checks when the opening hints
 * come, wait, return or stay away. Most tests either choose opponents in the start dialog or open
 * the game by a link that creates a game with player 1001, which skips that choice. They then wait
 * for texts on the stage with Until, while Run lets a fixed time pass to show that something does
 * not happen. CloseHint is the shared step that waits for a hint and gets rid of it.
 */
using System.Globalization;
using System.Net;
using System.Text.RegularExpressions;
using Brisko.Plenk.Services.Track;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed partial class FirstMinutesTest : IDisposable
{
    /// <summary>
    /// The hints under test depend on GuidesNewPlayers being set before the game opens.
    /// </summary>
    private readonly TestGame _game = new(TestContent.Backend) { GuidesNewPlayers = true };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_new_player_is_led_through_the_first_game_to_a_rematch()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("StartGameOpponent_03"));
        _game.Stage.Run(0.5f);
        // Going back from the offer asks whether to leave it, and the Back button of that question
        // returns to the offer.
        _game.Back();
        _game.Tap("StartGameClose/Back");
        // Takes one of the three offered opponents away again, which is why two games are expected
        // below and not three.
        _game.Tap("StartGameOpponent_02");
        _game.Settle();
        // A quick finger wants no more games than a slow one.
        _game.Stage.DoubleTap("StartGameDialog/Play");
        CloseHint("Spell your first word");
        CloseHint("Onto the star");
        // Solo series are active games too and would spoil the count. Had the second tap of the
        // double tap been taken as well, there would be more than two.
        Assert.Equal(2, ModelRoot.Instance!.GamesManager.ActiveGames.Count(static game => !game.IsSoloSeries));

        _game.LayWord();
        _game.Stage.Run(2);
        // The word now lies on the board, and no further hint may stand between it and the Play
        // button.
        Assert.False(HasHint);
        _game.Tap("Tools/Play");
        CloseHint("Now it’s their turn");

        _game.Tap("Tools/More");
        _game.Tap("Menu/Resign");
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => _game.Stage.HasText("You resigned"));
        _game.Skip("Result");
        _game.Tap("Panel/Again");
        // The text alone is not enough: a word can be laid once the board of the rematch has come
        // to rest.
        _game.Until(() => _game.Stage.HasText("You begin. Cover the star.") && BoardPlay.IsIdle);
        _game.LayWord();
        _game.Until(() => _game.Stage.HasText("Bonus squares"));
        _game.Tap("Cta");
        _game.Tap("BonusSquares/Ok");
        _game.Until(() => !_game.Stage.HasText("Bonus squares"));

        // Developers learn of the start, of the move and the resignation, and of the end.
        ModelRoot.Instance!.Plenk.Get<TrackServiceBase>().SendImmediately();
        foreach (
            var count in new[]
            {
                "session · started · cold_start 1",
                "game_actions · played · pvp_waiting · open_practice_partners 2",
                "game_completion · resigned · manual · NuxStartGameDialog 1",
            }
        )
            _game.Until(() => StatusPage().Contains("count · " + count, StringComparison.Ordinal));
    }

    /// <summary>
    /// False also while there is no tooltip manager, since the pattern doesn't match null.
    /// </summary>
    private static bool HasHint => ModelRoot.Instance!.Find<ActiveTooltipManager>() is { HasRoom: false };

    private string StatusPage()
    {
        using var web = new HttpClient();
        // The request runs on the thread pool, so its continuations don't need the thread that is
        // blocked here by Result.
        var page = Task.Run(() => web.GetStringAsync($"{_game.Backend.Address.TrimEnd('/')}/_local/status")).Result;
        // A whole run of tags becomes a single space, so that words from neighbouring cells stay
        // apart: "played</td><td>resigned" reads "played resigned". The expected lines rely on
        // this spacing.
        return Tags().Replace(WebUtility.HtmlDecode(page), " ");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void Whenever_the_game_is_killed_before_the_first_word_the_next_start_offers_games(int taps)
    {
        // The number of taps says how far the player gets: 1 stops after signing in, 3 after the
        // games were asked for.
        string[] way = ["Guest", "StartGameOpponent_02", "StartGameDialog/Play"];
        _game.Open();
        foreach (var name in way.Take(taps))
            _game.Tap(name);
        _game.Kill(static folder => File.Exists(Path.Combine(folder, "account.json")));
        _game.Open();
        _game.Until(() => _game.Stage.Has("Guest") || IsOffered());
        // The account may have been on its way.
        if (_game.Stage.Has("Guest"))
            _game.Tap("Guest");
        _game.Until(IsOffered);

        // Either is fine: the opponents to choose from, or a game that had already been created
        // before the end.
        bool IsOffered() =>
            _game.Stage.Has("StartGameOpponent_02")
            || ModelRoot.Instance is { } root && root.Find<GamesManager>()?.ActiveGames.Any() == true;
    }

    [Fact]
    public void Whoever_leaves_his_first_board_at_once_finds_its_first_hint_when_he_comes_back()
    {
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        // Waits for the hint to be recorded as shown and not for its text, so that the player
        // leaves at the earliest moment. The hint must then come again although its count is above
        // zero.
        _game.Until(static () =>
            ModelRoot.Instance?.Find<PopupEventsManager>()?.GetShownPopupData("SpellAWordFtue").ShownCount.Value > 0
        );
        var root = ModelRoot.Instance!;
        root.NavigationManager.Back();
        _game.UntilHome();
        // The link named player 1001, so this is the game it created.
        var game = root.GamesManager.ActiveGames.First(static game => game.Opponent?.HqxId.Value == 1001);
        root.GameUIManager.EnterGame(game, "test");
        _game.Until(() => _game.Stage.HasText("Spell your first word"));
    }

    [Fact]
    public void A_tap_that_is_on_its_way_as_the_first_hint_comes_leads_where_it_was_meant()
    {
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.HasText("Spell your first word"));
        // Aims at a point and not at a button by name, as a finger does that was already coming
        // down when the hint appeared.
        _game.Stage.Tap(StageTouch.CenterOf(_game.Stage.Find("Header/Back")));
        _game.UntilHome();
    }

    [Fact]
    public void Who_taps_his_letters_is_shown_where_they_go_and_his_next_tap_lays_one()
    {
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.HasText("Spell your first word"));
        // The first two taps on letters lay nothing; they bring the hint that shows where the
        // letters go.
        foreach (var tile in (int[])[0, 1])
        {
            _game.Stage.Run(0.5f);
            // The tile is found by its place in the rack, because its name depends on which tiles
            // were dealt.
            _game.Stage.Tap($"RackTiles/{_game.Stage.Find("RackTiles").Children[tile].Name}");
        }
        _game.Until(() => _game.Stage.HasText("Onto the star"));
        // He goes on as before, and is shown it again.
        _game.Stage.Run(1);
        _game.Stage.Tap($"RackTiles/{_game.Stage.Find("RackTiles").Children[2].Name}");
        // The hint has to go before it comes back. Waiting for its text alone would be satisfied
        // by the one still standing there.
        _game.Until(() => !_game.Stage.HasText("Onto the star"));
        _game.Until(() => _game.Stage.HasText("Onto the star"));
        _game.Stage.Run(1);
        // This time the tap follows the hint to the centre square, and a staged move shows that a
        // tile was laid there.
        _game.Stage.Tap(StageTouch.AreaOf(_game.Stage.Find("CentreSquare")).Center);
        _game.Until(() => BoardPlay.Board.IsMoveStaged && !_game.Stage.HasText("Onto the star"));
    }

    [Fact]
    public void The_first_hint_waits_for_whoever_looks_into_the_bag_while_his_tiles_are_dealt()
    {
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        // The hint counts as shown before its text can be seen. The bag is opened in this gap.
        _game.Until(static () =>
            ModelRoot.Instance?.Find<PopupEventsManager>()?.GetShownPopupData("SpellAWordFtue").ShownCount.Value > 0
        );
        _game.Until(() => _game.Stage.CanTap("Header/Bag"));
        _game.Stage.Tap("Header/Bag");
        _game.Until(() => _game.Stage.HasText("Back to the board"));
        // Three seconds in which the hint would have come up if it didn't wait for the bag to be
        // closed.
        _game.Stage.Run(3);
        Assert.False(_game.Stage.HasText("Spell your first word"));
        _game.Tap("TileBag/Back");
        _game.Until(() => _game.Stage.HasText("Spell your first word"));
    }

    [Fact]
    public void Who_was_invited_by_a_link_goes_to_that_game_at_once()
    {
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.HasText("Spell your first word"));
        _game.Stage.Run(1);
        Assert.False(_game.Stage.HasText("Your first opponents"));
    }

    [Fact]
    public void Who_is_at_his_first_board_before_it_is_known_what_he_has_seen_is_shown_how_a_word_is_laid()
    {
        var isLate = true;
        // Requests to the storage fail as long as isLate is true, so the game can't learn which
        // hints the player has seen. The lambda reads the variable each time, and setting it to
        // false below lets the next request through.
        _game.FirstCut = address =>
            isLate && address.Contains("/storage/", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        // The board is at rest before the storage answers, which is the order this test is about.
        _game.Until(static () => BoardPlay.IsIdle);
        _game.Stage.Run(2);
        isLate = false;
        _game.Until(() => _game.Stage.HasText("Spell your first word"));
    }

    [Fact]
    public void Who_waits_for_the_first_word_of_somebody_else_is_taught_when_his_own_turn_comes()
    {
        const string Hint = "Spell your first word";
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("StartGameDialog/Screen/Panel/Close");
        _game.Tap("StartGameClose/Later");
        _game.UntilHome();
        // Both have had the same thought.
        var ben = _game.NewPlayer("Ben");
        // Ben's game has no turns yet, so the first word is his and the player has to wait for it.
        var id = _game.BeginGameOf(ben, turns: 0);
        // The task is not awaited: the flow needs the game to go on running, which the next line
        // sees to.
        _ = ModelRoot.Instance!.GameUIManager.StartCreateGameFlow(ben, GameCreateType.Rematch);
        _game.Until(static () => BoardPlay.IsIdle);
        _game.Stage.Run(5);
        Assert.False(_game.Stage.HasText(Hint));

        // Ben's move makes it the player's turn, and now the hint is due.
        _game.MoveAtBackend(id, new() { UserId = ben });
        _game.Until(() => _game.Stage.HasText(Hint));
    }

    [Fact]
    public void Other_games_are_named_to_who_waits_for_a_person_and_not_for_a_partner_who_answers_at_once()
    {
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        CloseHint("Spell your first word");
        CloseHint("Onto the star");
        PlayWord();
        _game.Until(() =>
        {
            // Asserted inside the condition, so that it is checked at each poll until the partner
            // has answered, and not just at the end.
            Assert.False(_game.Stage.HasText("Now it’s their turn"));
            return BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn;
        });

        // Three turns are played, which leaves the player to move against a person who won't
        // answer by himself.
        var id = _game.BeginGameOf(_game.NewPlayer("Ben"), turns: 3);
        var root = ModelRoot.Instance!;
        _game.Until(() => root.GamesManager.GetGame(id) is { IsLocalPlayersTurn: true });
        root.GameUIManager.EnterGame(root.GamesManager.GetGame(id)!, "test");
        // The board of the first game may be at rest too, so the id has to be compared before a
        // word is laid.
        _game.Until(() => BoardPlay.Board.Simulation.Game.Id == id && BoardPlay.IsIdle);
        PlayWord();
        _game.Until(() => _game.Stage.HasText("Now it’s their turn"));

        void PlayWord()
        {
            _game.LayWord();
            _game.Stage.Run(2);
            _game.Tap("Tools/Play");
            // Without this wait the loop after the first word could find the turn still with the
            // player and take it for the partner's answer.
            _game.Until(static () => !BoardPlay.Board.Simulation.IsLocalPlayersTurn);
        }
    }

    [Fact]
    public void Who_chooses_three_opponents_finds_three_games()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("StartGameDialog/Play");
        CloseHint("Spell your first word");
        CloseHint("Onto the star");
        _game.LayWord();
        _game.Tap("Tools/Play");
        CloseHint("Now it’s their turn");
        // Checks each time the stage passes on, so that a fourth game showing up for a moment is
        // caught as well. Away from the list there is no header to read, and the first half of the
        // condition keeps CountGames from being called.
        _game.Stage.Passed += () => Assert.True(!_game.Stage.Has("GamesHeader") || CountGames() <= 3);
        _game.Tap("Header/Back");
        _game.UntilHome();
        _game.Until(() => CountGames() == 3);
        // The check above goes on for these 35 seconds, in which no further game may appear.
        _game.Stage.Run(35);

        int CountGames() => int.Parse(_game.Stage.Text("GamesHeader/Count"), CultureInfo.InvariantCulture);
    }

    /// <summary>The opponent begins there, and the stars come first.</summary>
    [Fact]
    public void Who_begins_with_a_solo_game_is_shown_how_a_word_is_laid_too()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("StartGameOpponent_03"));
        _game.Stage.Run(0.5f);
        // Leaves the offer of opponents, so that the solo game is the first one the player opens.
        _game.Back();
        _game.Tap("StartGameClose/Later");
        _game.Tap("GamesSection_03/Turn/Play");
        CloseHint("Your points fill this bar. The stars count if you win.");
        _game.Until(() => _game.Stage.HasText("Spell your first word"));
    }

    [Fact]
    public void A_banner_that_waited_for_the_first_hints_comes_once()
    {
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        CloseHint("Spell your first word");
        _game.Until(() => _game.Stage.HasText("Onto the star"));
        // Shown while a hint is open, so it has to wait. The checks below also count on the banner
        // staying up with a dismiss time of 0.
        new PretranslatedInlineNotificationConfig { TitleText = "Ann", AutoDismissTimeSeconds = 0 }.Show();
        _game.Stage.Run(5);
        Assert.False(_game.Stage.HasText("Ann"));
        // Laying a tile does what the hint asks for, and with the hint gone the banner may come.
        _game.Stage.Drag($"RackTiles/{_game.Stage.Find("RackTiles").Children[0].Name}", "Squares");
        _game.Until(() => _game.Stage.HasText("Ann"));
        // From its first appearance on the banner must be there at each pass. If it went and came
        // a second time, the gap would fail the test.
        _game.Stage.Passed += () => Assert.True(_game.Stage.HasText("Ann"));
        _game.Stage.Run(2);
    }

    [Fact]
    public void A_new_player_is_offered_opponents_also_when_it_takes_long_to_know_that_he_is_new()
    {
        _game.Open();
        _game.Until(() => _game.Stage.CanTapText("Play as a guest"));
        // Until 40 seconds have passed on the game's clock, requests for games are cut, so the
        // game can't tell yet whether the player has any. The hook is set before the tap that
        // signs him in.
        var end = _game.Clock.GetUtcNow().AddSeconds(40);
        _game.NextCut = address =>
            address.Contains("hqx/games", StringComparison.Ordinal) && _game.Clock.GetUtcNow() < end
                ? Cut.BeforeRequest
                : Cut.None;
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.HasText("Let’s play"));
    }

    /// <summary>
    /// Back is pressed only while the hint is still there, as it would otherwise act on the board
    /// beneath. The last wait keeps the next step from meeting a hint that is still closing.
    /// </summary>
    private void CloseHint(string text)
    {
        _game.Until(() => _game.Stage.HasText(text));
        _game.Stage.Run(0.5f);
        // Some go by themselves.
        if (_game.Stage.HasText(text))
            _game.Back();
        _game.Until(() => !_game.Stage.HasText(text));
    }

    [GeneratedRegex("(<[^>]*>)+")]
    private static partial Regex Tags();
}
