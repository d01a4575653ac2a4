using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>With the people of a club that he leads.</summary>
internal static class ClubLeadDeeds
{
    private static readonly TimeSpan Week = TimeSpan.FromDays(7);

    public static readonly Deed[] All =
    [
        new("a new motto", WriteMotto, Deeds.Tap("ClubEdit/Save"), (Belonging.Motto, 1)) { Life = Week },
        new("somebody let in", SeeWhoAsks, Deeds.Tap("Accept"), (Belonging.People, 1), (Belonging.PeopleAtTheDoor, -1))
        {
            Life = Week,
        },
        new(
            "somebody whom another member lets in too",
            SeeWhoAsks,
            static game =>
            {
                game.Backend.Do(LetEverybodyIn);
                game.Tap("Accept");
            },
            (Belonging.People, 1),
            (Belonging.PeopleAtTheDoor, -1)
        )
        {
            Life = Week,
        },
        new(
            "somebody turned away",
            WantToReject,
            Deeds.Tap("StandardDialog/Primary"),
            (Belonging.People, 0),
            (Belonging.PeopleAtTheDoor, -1)
        )
        {
            Life = Week,
        },
        new("an officer no more", DemoteOfficer, Deeds.Tap("StandardDialog/Primary"), (Belonging.Officers, -1))
        {
            Life = Week,
        },
        new("an officer", OpenMember, Deeds.Tap("ClubMemberMenu/Rank"), (Belonging.Officers, 1)) { Life = Week },
        new("a removal", WantTo("Remove"), Deeds.Tap("StandardDialog/Primary"), (Belonging.People, -1)) { Life = Week },
        new("the lead", WantTo("Lead"), Deeds.Tap("StandardDialog/Primary"), (Belonging.Lead, -1)) { Life = Week },
        new("an invited friend", ChooseInvitee, Deeds.Tap("ClubInvite/Send"), (Belonging.Invitees, 1))
        {
            Life = Week,
            Return = LookAtInvitees,
        },
    ];

    private static void WriteMotto(TestGame game)
    {
        game.OpenWithClub("Bees", "We sting");
        game.Tap("Club/Info");
        game.Tap("ClubPreview/Edit");
        game.Tap("Motto/Input");
        game.Stage.Type("!");
    }

    private static void SeeWhoAsks(TestGame game)
    {
        var club = game.OpenWithClub("Bees", door: GuildInviteStatus.Closed);
        var ben = game.NewPlayer("Ben");
        game.Backend.Do(call => ClubWaiting.Ask(call, club, ben)).Finish();
        game.Tap("Choices/Members");
        game.Until(() => game.Stage.Has("Accept"));
    }

    private static void LetEverybodyIn(Call call)
    {
        foreach (
            var (player, club) in call.Data.All($"select player, club from club_requests", static row =>
                (new HqxId(row.GetInt64(0)), new GuildId(row.GetInt64(1)))
            )
        )
            BackendClubs.Join(call, BackendClubs.Find(call, club)!, player);
    }

    private static void WantToReject(TestGame game)
    {
        SeeWhoAsks(game);
        game.Tap("Reject");
    }

    private static void OpenMember(TestGame game)
    {
        game.NewMember(game.OpenWithClub("Bees"), "Ben");
        game.Tap("Choices/Members");
        game.TapText("Ben");
        game.Until(() => game.Stage.Has("ClubMemberMenu/Play"));
    }

    private static void DemoteOfficer(TestGame game)
    {
        OpenMember(game);
        game.Tap("ClubMemberMenu/Rank");
        game.TapText("OK");
        game.TapText("Ben");
        game.Tap("ClubMemberMenu/Rank");
    }

    private static Action<TestGame> WantTo(string action) =>
        game =>
        {
            OpenMember(game);
            game.Tap($"ClubMemberMenu/{action}");
        };

    private static void ChooseInvitee(TestGame game)
    {
        game.OpenWithClub("Bees");
        game.NewPlayer("Ben");
        OpenInvitations(game);
        game.Tap("SearchField");
        game.Stage.Type("Ben");
        game.Tap("ClubInvitee_01");
    }

    private static void OpenInvitations(TestGame game)
    {
        game.Tap("Choices/Members");
        game.Tap("ClubInviteButton_01");
    }

    private static void LookAtInvitees(TestGame game)
    {
        game.Until(static () =>
            ModelRoot.Instance is { AllManagersInitialized.Value: true } root
            && !root.Get<Outbox>().HasSomethingToSend
            && root.GuildsManager.HasValidCurrentGuild
        );
        ClubDeeds.ComeTo(game, "ClubsHomeTab");
        // How the week has ended is told there, as soon as it is known.
        ClubDeeds.ComeTo(game, "Choices/Members");
        ClubDeeds.ComeTo(game, "ClubInviteButton_01");
    }
}
