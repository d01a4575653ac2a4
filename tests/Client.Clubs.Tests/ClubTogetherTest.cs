using System.Diagnostics;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Several people in one club, each in a game of his own.</summary>
public sealed class ClubTogetherTest : IDisposable
{
    private const string Club = "Anteaters";

    private readonly TestGame _ann = new(isAlone: false);
    private readonly List<OtherGame> _others = [];

    private static GuildsLeaderboardManager Boards => ModelRoot.Instance!.GuildsLeaderboardManager;

    private static GuildsDailyPuzzleManager Puzzle => ModelRoot.Instance!.GuildsDailyPuzzleManager;

    /// <summary>By a clock that all processes of this machine share.</summary>
    private static string Now => $"{Stopwatch.GetTimestamp()}";

    private static GuildsManager Guilds => ModelRoot.Instance!.GuildsManager;

    public void Dispose()
    {
        foreach (var other in _others)
            other.Dispose();
        _ann.Dispose();
    }

    [Fact]
    public void Everybody_sees_who_comes_leads_and_goes()
    {
        var (eva, ben) = (NewPlayer(), NewPlayer());
        _ann.OpenClubs();
        Found();
        eva.Play(LookAtClub);
        _ann.TapText("Members");
        var asked = eva.BeginToAsk(AskToJoin);
        _ann.UntilStill(() => _ann.Stage.Has("Accept"));
        var seen = Now;
        Print("asks to join", End(asked), seen);
        Look("is accepted", eva, SeeWelcome, () => Touch(_ann, "Accept"));
        eva.Play(ComeIn);

        ben.Play(LookAtClub);
        ben.Play(static game => AskToJoin(game));
        eva.Play(static game =>
        {
            game.Until(() => game.Stage.HasText("asks to join"));
            game.Tap("Accept");
            game.Until(static () => Guilds.CurrentGuild!.MemberCount == 3);
        });
        ben.Play(ComeIn);
        _ann.Until(static () => Guilds.CurrentGuild!.MemberCount == 3);

        _ann.TapText(eva.Ask(NameOf));
        _ann.Tap("ClubMemberMenu/Lead");
        Look("leads the club", eva, SeeLead, () => Touch(_ann, "StandardDialog/Primary"));
        _ann.Until(static () => !ModelRoot.Instance!.DialogManager.HasDialogs);
        eva.Play(static game =>
        {
            game.Tap("ClubLead/Ok");
            game.Until(() => game.Stage.Has("ClubPreview/Edit"));
            game.Tap("ClubPreview/Back");
            game.Tap("Choices/Members");
        });
        ben.Play(static game => game.Until(() => game.Stage.HasText($"{NameOfLeader()} leads the club now")));

        ben.Play(static game =>
        {
            game.Tap("Field");
            game.Stage.Type("Hello!");
            game.Stage.Press(Key.Enter);
            game.Until(static () => !ModelRoot.Instance!.ConversationManager.HasSomethingToSend);
        });
        _ann.Tap("Choices/Chat");
        _ann.Until(() => _ann.Stage.HasText("Hello!"));

        var told = ben.BeginToAsk(SeeRemoval);
        var removed = eva.BeginToAsk(Remove);
        _ann.UntilStill(static () => Guilds.CurrentGuild!.MemberCount == 2);
        seen = Now;
        Print("goes, for others", End(removed), seen);
        Print("is removed", End(removed), End(told));
        ben.Play(static game =>
        {
            game.Tap("StandardDialog/Primary");
            game.Until(() => game.Stage.HasText("Find a club"));
            game.Open();
            game.Tap("ClubsHomeTab");
            game.Until(() => game.Stage.HasText("Find a club"));
            game.Settle();
            Assert.False(game.Stage.HasText("You’re not in the club anymore"));
            Search(game);
            game.Until(() => game.Stage.HasText("Not yet"));
        });
        Assert.Equal(2, Guilds.CurrentGuild!.MemberCount);
    }

    [Fact]
    public void Others_see_at_once_how_a_puzzle_went_and_no_letter_of_it()
    {
        var eva = NewPlayer();
        _ann.OpenWithClub(Club);
        eva.Play(static game =>
        {
            LookAtClub(game);
            game.Tap("ClubPreview/Join");
            ComeIn(game);
        });
        // What trophies are would be told in between.
        ModelRoot.Instance!.GuildsLeaderboardUIManager.MarkGuildLeaderboardTrophyMomentFtueSeen();
        _ann.Until(static () => Puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen);
        _ann.Tap("Puzzle/Way/Card");
        _ann.Tap("FTUEDialog/Continue");
        var word = Puzzle.CurrentGame.Word;
        _ann.Guess(word == "STARE" ? "CLOUD" : "STARE");
        _ann.Guess(word);
        Look("shares the puzzle", eva, SeeSquares, () => Touch(_ann, "PuzzleResult/Share"));
        // With three stars, on the first day.
        Assert.Equal("Daily puzzle: 2/6 3 1", eva.Ask(TextsOfPuzzle));
    }

    [Fact]
    public void A_game_that_a_member_wished_for_lifts_the_club_before_the_eyes_of_others()
    {
        var eva = NewPlayer();
        _ann.OpenClubs();
        _ann.Tap("ClubCard_01/Join");
        ComeIn(_ann);
        eva.Play(static game =>
        {
            game.OpenClubs();
            game.Tap("ClubCard_01/Join");
            ComeIn(game);
            game.Tap("Choices/League");
            game.Tap("FTUEDialog/Continue");
            game.Until(static () => Boards.CurrentGuildLeaderboard is not null);
        });
        Assert.Equal(NameOfClub(_ann), eva.Ask(NameOfClub));
        var before = int.Parse(eva.Ask(TrophiesOfClub));

        _ann.Backend.Do(static call => call.Feature<Schedule>().Hasten(call, "clubs.ask_for_game")).Finish();
        _ann.TapText("Accept");
        _ann.Until(static () => ModelRoot.Instance!.GameboardManager.GameSimulation is not null);
        // What trophies are would be told at the first hundred points.
        ModelRoot.Instance!.GuildsLeaderboardUIManager.MarkGuildLeaderboardTrophyMomentFtueSeen();
        var game = (GameModel)ModelRoot.Instance!.GameboardManager.GameSimulation!.Game;
        while (_ann.PlayWord(game) is not null) { }
        _ann.Until(() => _ann.Stage.HasText("Game finished"));
        _ann.Until(static () => Boards.CurrentMemberGuildLeaderboardScore >= 20);
        _ann.Until(() => int.Parse(eva.Ask(TrophiesOfClub)) >= before + 20);
    }

    private OtherGame NewPlayer()
    {
        _others.Add(new OtherGame(_ann));
        return _others[^1];
    }

    private void Found()
    {
        _ann.Tap("Choices/Found");
        _ann.Tap("ChooseShield");
        _ann.Tap("ClubShieldChoice_03");
        _ann.Tap("ClubShields/Choose");
        _ann.Tap("Name/Input");
        _ann.Stage.Type(Club);
        _ann.Tap("Door/Choose");
        _ann.TapText("On request");
        _ann.Tap("ScrollSelect/Done");
        _ann.Tap("Save");
        _ann.Until(() => _ann.Stage.Has("ClubFounded/Ok"));
        // Practice partners would come too.
        _ann.Backend.Do(static call => call.Data.Run($"delete from later where name = 'clubs.come'"));
        _ann.Tap("ClubFounded/Ok");
        Assert.NotEqual(GuildsUtils.DefaultGuildIcon, Guilds.CurrentGuild!.GuildIcon);
    }

    private static void LookAtClub(TestGame game)
    {
        game.OpenClubs();
        Search(game);
        game.TapText(Club);
    }

    private static string AskToJoin(TestGame game)
    {
        var asked = Touch(game, "ClubPreview/Ask");
        game.Until(() =>
            game.Stage.HasText("Asked")
            && game.Stage.HasText("You’ve asked to join. You’re in as soon as the club agrees.")
        );
        game.Tap("ClubPreview/Back");
        game.Settle();
        return asked;
    }

    private static string Remove(TestGame game)
    {
        var users = ModelRoot.Instance!.UserManager;
        var ben = Guilds.CurrentGuild!.Members.Single(member =>
            member.PlayerId != users.CurrentUser!.BriskoAccountId && !member.Roles.Contains(GuildRole.Creator)
        );
        game.TapText(users.GetUser(ben.PlayerId)!.DisplayName);
        game.Tap("ClubMemberMenu/Remove");
        var removed = Touch(game, "StandardDialog/Primary");
        game.Until(static () => Guilds.CurrentGuild!.MemberCount == 2);
        return removed;
    }

    private static string SeeWelcome(TestGame game) => See(game, () => game.Stage.Has("ClubWelcome/Ok"));

    private static string SeeLead(TestGame game) => See(game, () => game.Stage.Has("ClubLead/Ok"));

    private static string SeeRemoval(TestGame game) =>
        See(game, () =>
            game.Stage.Has("StandardDialog/Title")
            && game.Stage.Text("StandardDialog/Title") == "You’re not in the club anymore"
        );

    private static string SeeSquares(TestGame game) => See(game, () => game.Stage.Has("Squares/PuzzleSquares_02"));

    /// <summary>He is told of it at once; a dialog has yet to fade in.</summary>
    private static string See(TestGame game, Func<bool> what)
    {
        game.Until(what);
        return Now;
    }

    /// <summary>Taps as soon as nothing moves, and says when that was.</summary>
    private static string Touch(TestGame game, string name)
    {
        game.Until(() => game.Stage.Has(name));
        game.Settle();
        var now = Now;
        game.Stage.Tap(name);
        return now;
    }

    /// <summary>Ann does something while another one looks on.</summary>
    private void Look(string step, OtherGame other, Func<TestGame, string> see, Func<string> act)
    {
        var seen = other.BeginToAsk(see);
        Print(step, act(), End(seen));
    }

    /// <summary>Ann's game goes on meanwhile.</summary>
    private string End(Task<string> steps)
    {
        _ann.Until(() => steps.IsCompleted);
        return steps.GetAwaiter().GetResult();
    }

    private static void Print(string step, string done, string seen)
    {
        var passed = Stopwatch.GetElapsedTime(long.Parse(done), long.Parse(seen));
        TestContext.Current.TestOutputHelper?.WriteLine($"{step}: seen after {passed.TotalMilliseconds:F0} ms");
    }

    /// <summary>All but who it was.</summary>
    private static string TextsOfPuzzle(TestGame game) =>
        string.Join(
            ' ',
            game.Stage.Find("ClubChatPuzzle")
                .Children.Where(static part => part.Name != "Photo")
                .SelectMany(static part => part.Below<TextGraphic>())
                .Select(static text => text.Text)
        );

    private static void Search(TestGame game)
    {
        game.Tap("SearchField");
        game.Stage.Type(Club);
        game.Stage.Press(Key.Enter);
    }

    private static void ComeIn(TestGame game)
    {
        game.Tap("ClubWelcome/Ok");
        game.Settle();
    }

    private static string NameOfClub(TestGame game) => Guilds.CurrentGuild!.Name;

    /// <summary>As the board says that he looks at.</summary>
    private static string TrophiesOfClub(TestGame game)
    {
        game.Settle();
        return $"{Boards.CurrentGuildLeaderboardScore}";
    }

    private static string NameOfLeader()
    {
        var leader = Guilds.CurrentGuild!.Members.Single(static member => member.Roles.Contains(GuildRole.Leader));
        return ModelRoot.Instance!.UserManager.GetUser(leader.PlayerId)!.DisplayName;
    }

    private static string NameOf(TestGame game) => ModelRoot.Instance!.UserManager.CurrentUser!.DisplayName;
}
