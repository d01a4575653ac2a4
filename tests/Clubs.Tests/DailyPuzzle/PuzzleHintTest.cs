/*
 * Checks the daily puzzle's hints and its foresight power-up by playing on the real screen against
 * a test backend. Each test starts with ComeAgain, which founds a club, marks the introduction as
 * seen and leaves the puzzle open with the foresight hint showing. From there the tests type or
 * tap on the stage and let the app run until the outcome shows.
 */
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Clubs;

public sealed class PuzzleHintTest()
    : ClubsTest(static table =>
        table.AddFeaturesBeside<UserViewModel>().AddFeaturesBeside<GameboardViewModel>().AddThemes().AddStore()
    )
{
    private const string Hint = "Rules out three letters in the daily puzzle.";

    [Fact]
    public void Whoever_comes_again_finds_the_hint_about_foresight_within_the_screen()
    {
        ComeAgain();
        // ComeAgain returns as soon as the hint's text exists, which may be while the screen is
        // still sliding in, so a second passes before its place is judged.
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

    [Fact]
    public void What_he_has_used_is_taken_off_once_though_the_games_list_knows_it_before_the_answer_comes()
    {
        const string foresight = EconomyManager.StoreForesightPowerupProductId;
        ComeAgain();
        var (isAnswered, goesOn) = (false, new TaskCompletionSource());
        // Holds back just the answer to use_powerup and notes that the request came; other answers
        // pass at once.
        App.Answers.Held = request =>
        {
            var isUse = request.Method.EndsWith("use_powerup", StringComparison.Ordinal);
            isAnswered |= isUse;
            return isUse ? goesOn.Task : Task.CompletedTask;
        };
        App.Until(() => App.Stage.CanTap("PuzzleScreen/Foot/Foresight"));
        App.Stage.Tap("PuzzleScreen/Foot/Foresight");
        App.Until(() => isAnswered);
        var economy = App.Get<EconomyManager>();
        var player = App.Get<LoginManager>().HqxId;
        // Hands the game the backend's own balance while the answer is still held, so the use
        // reaches the game by two ways.
        App.Backend.Do(call =>
            GameEventBus.Instance.Dispatch(new InventoryUpdatedHubletEvent(call.Feature<Wallet>().Read(call, player)))
        );
        var seen = new List<int>();
        _ = new Heard<InventoryBalanceUpdatedEvent>(_ => seen.Add(economy.GetRemainingUses(foresight)));
        goesOn.SetResult();
        App.Until(() => economy.GetRemainingUses(foresight) == 2);
        App.Run(1);
        // Subtracting the same use again would put a 1 beside the 2. The list must not be empty
        // either, so at least one update has to follow the subscription.
        Assert.Equal([2], seen.Distinct());
    }

    private void ComeAgain()
    {
        Found("Anteaters");
        var screens = App.Get<GuildsDailyPuzzleUIManager>();
        // Set before the screen opens, so that the player counts as one who has been here before.
        screens.Seen.HasSeenIntroMainFTUE.Value = true;
        // So the puzzle is there before the screen has slid in.
        App.Wait(App.Get<GuildsDailyPuzzleManager>().FetchOrCreateGameData());
        screens.Open();
        App.Until(() => App.Stage.HasText(Hint));
    }
}
