using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Home;

namespace Lexaloo.Tests;

public sealed class WordsInPlayTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_long_press_tells_what_a_word_means_and_leads_to_the_dictionary()
    {
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        _game.Until(() => ModelRoot.Instance?.GameboardManager.GameboardState is not null);
        _game.Until(() => _game.Stage.Has("StartOfGame/Screen/Body/Ground"));
        _game.Until(() => !_game.Stage.Has("StartOfGame/Screen/Body/Ground"));
        // The best word has no meaning that anybody knows.
        Assert.True(BoardPlay.LayWord(points: 6));
        _game.Tap("Tools/Play");
        _game.Until(() => _game.Stage.Has("FirstMove/Dim"));
        _game.Until(() => !_game.Stage.Has("FirstMove/Dim"));
        // The dictionary tells of plays that the back end knows.
        _game.Until(static () => ((GameModel)BoardPlay.Board.Simulation.Game).Moves is [{ Id: > 0 }, ..]);

        _game.Stage.Hold("Melded", 2);
        _game.Tap("First/Full");
        _game.Until(() => _game.Stage.HasText("Best score with this word"));
        _game.Tap("Bar/List");
        _game.Until(() => _game.Stage.HasText("Words in this game"));
        _game.Tap("WordPlayed_02");
        _game.Until(() => !_game.Stage.HasText("Words in this game"));
        _game.Back();

        _game.Tap("Tools/More");
        _game.Tap("Menu/Dictionary");
        _game.Until(() => _game.Stage.HasText("Best score with this word"));
    }

    [Fact]
    public void The_word_of_the_day_has_a_card_and_a_link_leads_to_a_word()
    {
        _game.Open(link: "?lx_action=navigate&lx_screen=dictionary&lx_word=RIVER");
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.HasText("a large natural stream of water (larger than a creek)"));
        _game.Tap("Bar/List");
        _game.Until(() => _game.Stage.HasText("Words from other days"));
        Assert.Contains(ModelRoot.Instance!.FeatureCarouselManager.VisibleSections, static card =>
            card.SectionName == FeatureCarouselSection.WOTD
        );
    }
}
