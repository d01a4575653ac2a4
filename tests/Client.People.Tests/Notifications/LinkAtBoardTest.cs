/*
 * Follows links while the player sits at the board and checks where they lead and what becomes of
 * his word. Most tests lay a word, follow a link and then play the word: the last step works only
 * if the tiles still lie there, so it is the real check. Follow takes a link without its beginning
 * and returns when the game has come to rest.
 */
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>A player has laid a word, and follows a link before he plays it.</summary>
public sealed class LinkAtBoardTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    /// <summary>
    /// Read from the board at each use, so it is there only after a game has begun.
    /// </summary>
    private static GameModel Game => (GameModel)BoardPlay.Board.Simulation.Game;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("game&lx_game_id={0}")]
    [InlineData("create&lx_find_game=true&lx_opponent_id=1001")]
    [InlineData("navigate&lx_screen=gameboard_next_game_or_create_game")]
    public void To_the_game_that_he_plays_it_changes_nothing(string link)
    {
        LayWord();
        // The id goes into the place {0}, so game 7 gives "game&lx_game_id=7". Links without such
        // a place pass through unchanged.
        Follow(string.Format(null, link, Game.Id));
        PlayWord();
    }

    [Fact]
    public void To_its_talk_it_leads_there_and_back()
    {
        LayWord();
        Follow($"chat&lx_game_id={Game.Id}");
        _game.Until(() => _game.Stage.Has("ChatScreen"));
        // The second link leads from the chat back to the same game, where the word must still
        // lie.
        Follow($"game&lx_game_id={Game.Id}");
        PlayWord();
    }

    [Theory]
    [InlineData("game&lx_game_id=404")]
    [InlineData("chat&lx_game_id=404")]
    [InlineData("navigate&lx_screen=create_game_dialog&lx_opponent_id=404")]
    [InlineData("navigate&lx_screen=dedid_adozav", "The tower is closed")]
    [InlineData("navigate&lx_screen=vadev_ideve")]
    [InlineData("navigate&lx_screen=dozi_rodo")]
    [InlineData("navigate&lx_screen=one_word")]
    [InlineData("navigate&lx_screen=casual_game&lx_content_identifier=1")]
    [InlineData("navigate&lx_screen=solo_series_ladder&lx_content_identifier=1")]
    [InlineData("navigate&lx_screen=guild_preview&lx_guild_id=99")]
    [InlineData("create&lx_user_id=99999", "This player can’t be reached. Try someone else.")]
    [InlineData("game&lx_opponent_id=99999", "This player can’t be reached. Try someone else.")]
    [InlineData("navigate&lx_screen=incentivized_deep_link&lx_grant_id=foo", "This present isn’t there anymore.")]
    public void To_what_is_over_it_says_so(string link, string told = "This isn’t open now")
    {
        LayWord();
        // What the back end refuses is logged.
        using var expected = new RecordedLog();
        Follow(link);
        _game.Until(() => _game.Stage.HasText(told));
        // The dialog lies above the board and has to go before the word can be played.
        _game.Tap("StandardDialog/Primary");
        PlayWord();
    }

    [Theory]
    [InlineData("store", "CoinPack_01")]
    [InlineData("season_pass", "Season")]
    [InlineData("inbox", "Inbox")]
    public void To_another_place_it_leads_there_without_a_look_at_his_games(string screen, string shown)
    {
        _game.BeginFirstGame();
        var hasSeenGames = false;
        // Looks at every pass of the stage and remembers a hit, since a short glimpse of the games
        // would be gone by the end. It is attached after the game has begun, because the way there
        // may show them.
        _game.Stage.Passed += () => hasSeenGames |= _game.Stage.HasText("New game");
        Follow($"navigate&lx_screen={screen}");
        Assert.Equal((false, true), (hasSeenGames, _game.Stage.Has(shown)));
    }

    private void LayWord()
    {
        _game.BeginFirstGame();
        _game.LayWord();
    }

    private void Follow(string link)
    {
        var followed = Root.DeepLinkManager.HandleLink($"?lx_action={link}");
        _game.Until(() => followed.IsCompleted);
        _game.Settle();
    }

    /// <summary>
    /// One move in all means that the laid word was played and that nothing was played before it.
    /// </summary>
    private void PlayWord()
    {
        _game.Tap("Tools/Play");
        _game.Until(static () => Game.Moves.Count == 1);
    }
}
