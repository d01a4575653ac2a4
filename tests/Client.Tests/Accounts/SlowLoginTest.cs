using Lexaloo.App;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Coming in and going out while answers take their time.</summary>
public sealed class SlowLoginTest : IDisposable
{
    private const string Ann = "ann@example.com";
    private const double Way = 1.5;

    /// <summary>So long that each answer counts for more than all that the game itself does.</summary>
    private const double LongWay = 4;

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
        SlowLine.Steady = LongWay;
        _game.Open();
        AssertWait(answers: 1, () => Stage.CanTap("GamesHomeTab"));
    }

    /// <summary>The code is accepted, his account is logged in, the game lets him in; the fourth brings what he has.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_has_games_under_his_address_is_home_three_answers_after_the_code(bool isGuestMeanwhile)
    {
        _game.Open();
        _game.LogIn(Ann);
        var ann = Login.HqxId;
        _game.UntilHome();
        var name = ModelRoot.Instance!.UserManager.CurrentUser!.Name!;
        _game.LogOut();
        if (isGuestMeanwhile)
            GoOnAsOwner();
        else
        {
            _game.Tap("Sheet/Email");
            TypeAddress();
        }
        _game.Until(() => Stage.Has("Code"));
        _game.Settle();
        SlowLine.Steady = LongWay;
        Stage.Type(_game.LastCode!);
        AssertWait(answers: 3, () => Login.HqxId == ann && Stage.CanTap("GamesHomeTab"));
        // Which features he has isn't known yet, but who he is.
        Assert.False(Stage.Has("ClubsHomeTab/Lock"));
        Stage.Tap("Bar/Profile");
        Stage.Run(0.5f);
        Assert.True(Stage.HasText(name));
        _game.Press(Key.Back);
        AssertWait(answers: 1, () => Stage.CanTapText("New game"));
    }

    /// <summary>What the game's back end is told of it is no business of his.</summary>
    [Theory]
    [InlineData(Cut.None)]
    [InlineData(Cut.BeforeRequest)]
    public void A_guest_who_keeps_his_games_plays_on_two_answers_after_the_code(Cut cut)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var guest = Login.HqxId;
        KeepGames();
        _game.Until(() => Stage.Has("Code"));
        _game.Settle();
        SlowLine.Steady = LongWay;
        _game.NextCut = url => url.Contains("sessions/create", StringComparison.Ordinal) ? cut : Cut.None;
        Stage.Type(_game.LastCode!);
        AssertWait(answers: 2, () => Stage.HasText("Done! You’ll find your games on any device now."));
        Assert.Equal((guest, false), (Login.HqxId, Login.IsGuestUser));
        SlowLine.Steady = null;
        _game.NextCut = static _ => Cut.None;
        _game.LogOut();
        _game.LogIn(Ann);
        Assert.Equal(guest, Login.HqxId);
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
    public void Who_logs_out_before_a_club_has_let_him_in_reads_nothing_of_it_at_the_title()
    {
        _game.OpenClubs();
        _game.AwaitAnswers();
        SlowLine.Steady = LongWay;
        Stage.Tap("ClubCard_01/Join");
        Stage.Run(1);
        var loggingOut = Login.Logout();
        _game.Until(() => loggingOut.IsCompleted);
        Stage.Run(20);
        Assert.True(Stage.CanTap("Sheet/Guest"));
    }

    [Fact]
    public void A_guest_whose_code_is_accepted_sees_neither_his_old_home_nor_the_title_on_his_way_to_his_other_games()
    {
        _game.Open();
        _game.LogIn(Ann);
        var ann = Login.HqxId;
        _game.UntilHome();
        _game.LogOut();
        GoOnAsOwner();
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
        Stage.Press(Key.Backspace, repeats: "amn@example.com".Length);
        Stage.Type(Ann);
        Stage.Press(Key.Enter);
        _game.Until(() => Stage.HasText("Are you new here?"));
        Assert.True(
            Stage.HasText(
                $"There’s no account with the address {Ann} yet. The code that we sent there starts a new one."
            )
        );
        Stage.Run(1);
        Stage.Tap(text: "Cancel");
        SlowLine.Steady = null;
        _game.Tap("Guest");
        _game.UntilHome();
    }

    /// <summary>A guest has his old player's address, and leaves his own games.</summary>
    private void GoOnAsOwner()
    {
        _game.Tap("Guest");
        _game.UntilHome();
        KeepGames();
        _game.TapText("Go on with that account");
        _game.Tap("StandardDialog/Primary");
    }

    private void KeepGames()
    {
        _game.Tap("Bar/Profile");
        _game.TapText("Log in, or keep my games");
        _game.TapText("Use my e-mail");
        TypeAddress();
    }

    private void TypeAddress()
    {
        _game.Tap("Address");
        Stage.Type(Ann);
        Stage.Press(Key.Enter);
    }

    private void AssertWait(int answers, Func<bool> isOver)
    {
        var passed = 0.0;
        Stage.Passing += seconds => passed += seconds;
        _game.Until(isOver);
        Assert.InRange(passed, 0, (answers + 0.9) * 2 * LongWay);
    }

    /// <summary>Looks each tenth of a second.</summary>
    private void Watch(Func<bool> isOver, Func<bool> isWrong) =>
        _game.Until(() =>
        {
            Stage.Run(0.1f);
            Assert.False(isWrong(), Stage.Describe());
            return isOver();
        });
}
