using Lexaloo.Board;
using Lexaloo.Common.Localisation;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Board;

public sealed class DictionaryScreenTest : IDisposable
{
    private readonly TestApp _app = new(table => table.AddAllBelowFeatures().AddFeaturesBeside<DictionaryUIManager>());

    private DictionaryScreenViewModel Screen =>
        _app.Get<DialogManager>().DialogStack.GetDialog<DictionaryScreenViewModel>()!;

    public void Dispose() => _app.Dispose();

    [Theory]
    [InlineData("garden", DictionaryPage.Definition)]
    [InlineData("gârden", DictionaryPage.Definition)]
    [InlineData("ZZZ", DictionaryPage.NoDefinition)]
    [InlineData("GARDEM", DictionaryPage.Invalid)]
    [InlineData("<b>Мир</b>", DictionaryPage.Invalid)]
    [InlineData("😀", DictionaryPage.Invalid)]
    [InlineData("ABCDEFGHIJKLMNO", DictionaryPage.Invalid)]
    [InlineData("Fußballstadions", DictionaryPage.TooLong)]
    [InlineData("  ", DictionaryPage.Hint)]
    public void A_word_brings_its_page(string word, DictionaryPage page)
    {
        Open(word);
        _app.Until(() => Screen.Page != DictionaryPage.Opened);
        _app.Run(1);
        Assert.Equal(page, Screen.Page);
        Assert.Equal(
            page == DictionaryPage.Definition,
            _app.Stage.HasText("a plot of ground where plants are cultivated")
        );
    }

    [Fact]
    public void What_shows_belongs_to_the_word_that_was_asked_for_last()
    {
        Open("");
        Screen.SearchWord("river");
        Screen.SearchWord("ZZZ");
        _app.Until(() => Screen.Word != "");
        _app.Run(1);
        Assert.Equal(("ZZZ", DictionaryPage.NoDefinition), (Screen.Word, Screen.Page));

        _app.Answers.Answer("get_dictionary", _ => (0, ""));
        Screen.SearchWord("cloud");
        _app.Until(() => Screen.Page == DictionaryPage.Disconnected);
        Assert.False(Screen.ShowHighestPlay || Screen.ShowRarities);
    }

    [Fact]
    public void The_last_word_says_nothing_while_the_next_one_is_looked_up()
    {
        Open("GARDEM");
        _app.Until(() => Screen.Page == DictionaryPage.Invalid);
        _app.Run(1);
        var line = new TaskCompletionSource();
        _app.Answers.Held = request => request.RequestId == "get_dictionary" ? line.Task : Task.CompletedTask;
        Write("river");
        _app.Run(0.3);
        Assert.True(_app.Stage.Has("Message") && !_app.Stage.Has("Searching"));
        _app.Run(0.5);
        Assert.Equal(("RIVER", true, false), (Screen.Word, _app.Stage.Has("Searching"), _app.Stage.Has("Message")));
        line.SetResult();
        _app.Until(() => Screen.Page == DictionaryPage.Definition);
    }

    [Fact]
    public void Whoever_writes_too_much_is_told_so()
    {
        Open("");
        _app.Until(() => _app.Stage.Has("SearchField"));
        _app.Run(1);
        Write("  Fußballstadion ");
        _app.Until(() => Screen.Word == "FUSSBALLSTADION");
        Screen.ClearSearch();
        Write("Fußballstadions");
        _app.Until(() => _app.Stage.HasText("No board has room for that. Words have 15 letters at most."));
    }

    [Fact]
    public void Whoever_looks_up_a_word_of_another_language_hears_which_one_counts()
    {
        using var board = new PlayedBoard(language: LocaleCode.DE);
        board.Get<DictionaryUIManager>().ShowDictionaryScreen("tree");
        board.Until(() => board.Stage.HasText("TREE doesn’t count in German."));
    }

    private void Write(string text)
    {
        _app.Stage.Tap("SearchField");
        _app.Stage.Type(text);
        _app.Stage.Press(Key.Enter);
    }

    private void Open(string word)
    {
        _ = new SceneObject("DialogRoot", box: false);
        _ = _app.Get<DictionaryUIManager>();
        _app.Play();
        _app.Get<DictionaryUIManager>().ShowDictionaryScreen(word);
        _app.Until(() => Screen is not null);
    }
}
