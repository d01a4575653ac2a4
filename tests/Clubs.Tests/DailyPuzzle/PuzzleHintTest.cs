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
        Found("Anteaters");
        var screens = App.Get<GuildsDailyPuzzleUIManager>();
        screens.Seen.HasSeenIntroMainFTUE.Value = true;
        // So the puzzle is there before the screen has slid in.
        App.Wait(App.Get<GuildsDailyPuzzleManager>().FetchOrCreateGameData());
        screens.Open();
        App.Until(() => App.Stage.HasText(Hint));
        App.Run(1);
        // That tells only of what lies on the screen.
        Assert.Contains(Hint, App.Stage.Describe());
    }
}
