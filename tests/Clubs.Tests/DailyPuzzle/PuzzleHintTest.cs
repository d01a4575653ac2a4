using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Clubs;

public sealed class PuzzleHintTest()
    : ClubsTest(static table =>
        table.AddFeaturesBeside<UserViewModel>().AddFeaturesBeside<GameboardViewModel>().AddThemes().AddStore()
    )
{
    private const string Hint = "Rules out three letters in the daily puzzle";

    [Fact]
    public void Whoever_comes_again_finds_the_hint_about_foresight_within_the_screen()
    {
        ComeAgain();
        App.Run(1);
        // That tells only of what lies on the screen.
        Assert.Contains(Hint, App.Stage.Describe());
    }

    [Fact]
    public void A_word_that_is_none_explains_itself_once_other_hints_are_gone()
    {
        ComeAgain();
        foreach (var letter in "stuhl")
            App.Stage.Type($"{letter}");
        App.Until(() => App.Stage.HasText("This isn’t an English word"));
    }

    private void ComeAgain()
    {
        Found("Anteaters");
        var screens = App.Get<GuildsDailyPuzzleUIManager>();
        screens.Seen.HasSeenIntroMainFTUE.Value = true;
        // So the puzzle is there before the screen has slid in.
        App.Wait(App.Get<GuildsDailyPuzzleManager>().FetchOrCreateGameData());
        screens.Open();
        App.Until(() => App.Stage.HasText(Hint));
    }
}
