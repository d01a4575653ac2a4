using Lexaloo.App;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Coming in and going out while answers take their time.</summary>
public sealed class SlowLoginTest : IDisposable
{
    private const string Ann = "ann@example.com";
    private const double Way = 1.5;

    private readonly TestGame _game = new(TestContent.Backend);

    private static LoginManager Login => ModelRoot.Instance!.LoginManager;

    private TestStage Stage => _game.Stage;

    public void Dispose()
    {
        SlowLine.Steady = null;
        _game.Dispose();
    }

    /// <summary>What he has is on the device, and the rest comes while he looks at it.</summary>
    [Fact]
    public void Whoever_has_played_here_is_among_his_games_after_one_answer()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Settle();
        SlowLine.Steady = 2 * Way;
        _game.Open();
        AssertHomeAfter(answers: 1);
    }

    [Fact]
    public void Whoever_has_games_under_his_address_comes_to_them_four_answers_after_the_code()
    {
        _game.Open();
        _game.LogIn(Ann);
        _game.UntilHome();
        _game.LogOut();
        _game.Tap("Sheet/Email");
        _game.Tap("Address");
        Stage.Type(Ann);
        Stage.Press(Key.Enter);
        _game.Until(() => Stage.Has("Code"));
        _game.Settle();
        SlowLine.Steady = 2 * Way;
        _game.TypeCode();
        AssertHomeAfter(answers: 4);
    }

    [Fact]
    public void Who_logs_out_leaves_nothing_to_see_before_the_title_takes_taps()
    {
        _game.Open();
        _game.LogIn(Ann);
        _game.UntilHome();
        SlowLine.Steady = Way;
        var loggingOut = Login.Logout();
        Watch(() => Stage.CanTap("Sheet/Guest"), () => Stage.CanTap("GamesHomeTab"));
        Assert.False(Login.IsInLogoutFlow.Value);
        _game.Until(() => loggingOut.IsCompleted);
    }

    [Fact]
    public void A_guest_whose_code_is_accepted_sees_neither_his_old_home_nor_the_title_on_his_way_to_his_other_games()
    {
        _game.Open();
        _game.LogIn(Ann);
        var ann = Login.HqxId;
        _game.UntilHome();
        _game.LogOut();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("Bar/Profile");
        _game.TapText("Keep my games with an e-mail");
        _game.TapText("Use my e-mail");
        _game.Tap("Address");
        Stage.Type(Ann);
        Stage.Tap("Submit/Button");
        _game.TapText("Go on as that player");
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => Stage.Has("Code"));
        Stage.Run(0.5f);
        SlowLine.Steady = Way;
        _game.TypeCode();
        Stage.Run((float)(2 * Way) + 0.5f);
        // It is too late for that.
        Stage.Press(Key.Back);
        Stage.Run(0.5f);
        Assert.True(Stage.HasText("Check your e-mail"));
        _game.Until(() => !Stage.HasText("Check your e-mail"));
        Watch(
            () => Login.HqxId == ann && Stage.CanTap("GamesHomeTab"),
            () => Stage.CanTap("Sheet/Guest") || Login.HqxId != ann && Stage.CanTap("GamesHomeTab")
        );
    }

    [Fact]
    public void What_comes_for_an_address_that_was_given_up_is_dropped()
    {
        _game.Open();
        _game.Tap("Sheet/Email");
        _game.Tap("Address");
        Stage.Type("amn@example.com");
        SlowLine.Steady = 2 * Way;
        Stage.Press(Key.Enter);
        Stage.Run(1);
        Stage.Tap(text: "Cancel");
        Stage.Run(0.5f);
        Stage.Tap("Sheet/Email");
        Stage.Run(1);
        Stage.Type(Ann);
        Stage.Press(Key.Enter);
        _game.Until(() => Stage.HasText("Check your e-mail"));
        Assert.True(Stage.HasText($"We sent a six-digit code to {Ann}."));
        Stage.Run(1);
        Stage.Tap(text: "Cancel");
        SlowLine.Steady = null;
        _game.Tap("Guest");
        _game.UntilHome();
    }

    /// <summary>The game itself takes a few seconds at the most.</summary>
    private void AssertHomeAfter(int answers)
    {
        var passed = 0.0;
        Stage.Passing += seconds => passed += seconds;
        _game.Until(() => Stage.CanTap("GamesHomeTab"));
        Assert.InRange(passed, 0, (answers + 0.6) * 4 * Way);
    }

    /// <summary>Looks each tenth of a second.</summary>
    private void Watch(Func<bool> isOver, Func<bool> isWrong) =>
        _game.Until(() =>
        {
            if (!_game.IsBusy)
                Stage.Run(0.1f);
            Assert.False(isWrong(), Stage.Describe());
            return isOver();
        });
}
