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

    private readonly TestGame _ann = new(TestContent.Backend);
    private readonly List<OtherGame> _others = [];

    private static GuildsLeaderboardManager Boards => ModelRoot.Instance!.GuildsLeaderboardManager;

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
        eva.Play(AskToJoin);
        _ann.TapText("Members");
        _ann.Tap("Accept");
        eva.Play(ComeIn);

        ben.Play(AskToJoin);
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
        _ann.Tap("StandardDialog/Primary");
        _ann.Until(static () => !ModelRoot.Instance!.DialogManager.HasDialogs);
        eva.Play(static game =>
        {
            game.Until(() => game.Stage.HasText($"You lead {Club} now!"));
            game.Tap("ClubLead/Ok");
            game.Tap("Choices/Members");
        });
        ben.Play(static game => game.Until(() => game.Stage.HasText($"{NameOfLeader()} leads the club now")));

        ben.Play(static game =>
        {
            game.Tap("Field");
            game.Stage.Type("Hello!");
            game.Stage.Press(Key.Enter);
        });
        _ann.Tap("Choices/Chat");
        _ann.Until(() => _ann.Stage.HasText("Hello!"));

        var leaver = ben.Ask(NameOf);
        eva.Play(static game =>
        {
            var users = ModelRoot.Instance!.UserManager;
            var ben = Guilds.CurrentGuild!.Members.Single(member =>
                member.PlayerId != users.CurrentUser!.BriskoAccountId && !member.Roles.Contains(GuildRole.Creator)
            );
            game.TapText(users.GetUser(ben.PlayerId)!.DisplayName);
            game.Tap("ClubMemberMenu/Remove");
            game.Tap("StandardDialog/Primary");
        });
        ben.Play(static game =>
        {
            game.Until(() => game.Stage.HasText("You’re not in the club any more"));
            game.Tap("StandardDialog/Primary");
            game.Until(() => game.Stage.HasText("Find a club"));
            game.Open();
            game.Tap("ClubsHomeTab");
            game.Until(() => game.Stage.HasText("Find a club"));
            game.Settle();
            Assert.False(game.Stage.HasText("You’re not in the club any more"));
            Search(game);
            game.Until(() => game.Stage.HasText("Not yet"));
        });
        _ann.Until(() => Guilds.CurrentGuild!.MemberCount == 2 && _ann.Stage.HasText($"{leaver} left the club"));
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
        Assert.True(int.Parse(eva.Ask(TrophiesOfClub)) >= before + 20);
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
        // Practice partners would come too.
        _ann.Backend.Do(static call => call.Data.Run($"delete from later where name = 'clubs.come'"));
        _ann.Tap("ClubFounded/Ok");
        _ann.Tap("ClubRules/Ok");
        Assert.NotEqual(GuildsUtils.DefaultGuildIcon, Guilds.CurrentGuild!.GuildIcon);
    }

    private static void AskToJoin(TestGame game)
    {
        game.OpenClubs();
        Search(game);
        game.TapText(Club);
        game.Tap("ClubPreview/Ask");
        game.Until(() => game.Stage.HasText("Asked"));
        game.Tap("ClubPreview/Back");
    }

    private static void Search(TestGame game)
    {
        game.Tap("SearchField");
        game.Stage.Type(Club);
        game.Stage.Press(Key.Enter);
    }

    private static void ComeIn(TestGame game)
    {
        game.Tap("ClubWelcome/Ok");
        game.CloseRewards();
        game.Tap("ClubRules/Ok");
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
