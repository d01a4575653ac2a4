using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>Into a club, and out of it.</summary>
internal static class ClubDeeds
{
    public static readonly Deed[] All =
    [
        // What he has won before comes with him.
        new(
            "an open club",
            FindClubs,
            Deeds.Tap("ClubCard_01/Join"),
            (Belonging.Membership, 1),
            (Belonging.Coins, 50),
            (Belonging.ClubCoins, 5),
            (Belonging.Trophies, 70)
        )
        {
            Waits = true,
            Return = LookAtClub,
        },
        new(
            "a club that has to be asked",
            FindClosedClubs,
            static game => game.TapText("Ask"),
            (Belonging.Membership, 1),
            (Belonging.OpenWishesToJoin, 0),
            (Belonging.Coins, 50)
        )
        {
            Hurry = LetIn,
            Waits = true,
            Return = LookAtClub,
        },
        new(
            "an invitation",
            OpenInvitation,
            Deeds.Tap("ClubPreview/Join/Join"),
            (Belonging.Membership, 1),
            (Belonging.Coins, 50)
        )
        {
            Waits = true,
            Return = LookAtClub,
        },
        new("a club of his own", DescribeClub, Deeds.Tap("Save"), (Belonging.Membership, 1), (Belonging.Lead, 1))
        {
            Waits = true,
        },
        new("good-bye to a club", WantToLeave, Deeds.Tap("StandardDialog/Primary"), (Belonging.Membership, -1))
        {
            Waits = true,
        },
        .. ClubLeadDeeds.All,
        .. ClubGameDeeds.All,
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    /// <summary>Anew, if he is there already.</summary>
    public static void LookAtClub(TestGame game)
    {
        game.Until(static () => ModelRoot.Instance is { AllManagersInitialized.Value: true });
        ComeTo(game, "GamesHomeTab");
        ComeTo(game, "ClubsHomeTab");
    }

    /// <summary>Whatever he is told on the way.</summary>
    public static void ComeTo(TestGame game, string place)
    {
        game.Settle();
        game.Until(() =>
        {
            if (game.Stage.CanTap(place))
                return game.Stage.Tap(place);
            Root.DialogManager.ForceCloseAllDialogs();
            return false;
        });
    }

    public static void Join(TestGame game)
    {
        game.OpenClubs();
        game.Tap("ClubCard_01/Join");
        game.Tap("ClubWelcome/Ok");
    }

    private static void FindClubs(TestGame game)
    {
        game.OpenClubs();
        var player = Root.UserManager.CurrentUserId;
        game.Backend.Do(call =>
            {
                var yesterday = GameDay.Of(call.Now).AddDays(-1);
                PuzzleBook.Keep(
                    call,
                    player,
                    new(yesterday, GuildsDailyPuzzleGameState.Win, [], false, yesterday.ToUnixTimeSeconds() + 1, false)
                );
                call.Feature<Wallet>().Give(call, player, "tower_trophies", "tower");
            })
            .Finish();
    }

    private static void FindClosedClubs(TestGame game)
    {
        game.Backend.Do(static call => call.Data.Run($"update clubs set door = {GuildInviteStatus.Closed}"));
        game.OpenClubs();
        game.Until(static () => Root.EconomyManager.CoinBalance > 0);
    }

    private static void LetIn(TestGame game) =>
        game.Backend.Do(static call => call.Feature<Schedule>().Hasten(call, "clubs.answer"));

    private static void OpenInvitation(TestGame game)
    {
        game.OpenClubs();
        game.Until(() => game.Backend.Switchboard.IsOnline(Root.LoginManager.HqxId));
        var (player, ben, club) = (Root.UserManager.CurrentUserId, game.NewPlayer("Ben"), default(GuildId));
        game.Backend.Do(call =>
            {
                var looks = new GuildAttributesData { InviteStatus = new(GuildInviteStatus.Closed) };
                var bees = BackendClubs.Found(call, "Bees", looks, "bee", "ZZ");
                BackendClubs.Join(call, bees, ben, isFounder: true);
                ClubWaiting.Invite(call, bees.Id, ben, player);
                club = bees.Id;
            })
            .Finish();
        game.Until(() => Root.GuildsManager.HasBeenInvitedByGuild(club));
        game.Settle();
        Root.GuildsUIManager.ShowPreview(club);
    }

    private static void DescribeClub(TestGame game)
    {
        game.OpenClubs();
        game.Tap("Choices/Found");
        game.Tap("Name/Input");
        game.Stage.Type("Anteaters");
    }

    private static void WantToLeave(TestGame game)
    {
        Join(game);
        game.Tap("Club/Info");
        game.Tap("ClubPreview/Leave");
    }
}
