using Lexaloo.App;
using Lexaloo.Common.Time;
using Lexaloo.People;
using Lexaloo.Ui;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>A member can say that something in his club isn't right.</summary>
public sealed class ClubReportTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Reports_keep_the_message_and_what_the_club_said_of_itself()
    {
        var club = _game.OpenWithClub("Bees", "We sting");
        var ben = _game.NewMember(club, "Ben");
        // Nobody else has anything to say.
        _game.Backend.Do(static call => call.Data.Run($"delete from later where name like 'clubs.%'"));
        // The hint waits until he has closed them.
        _game.Tap("Writing/Stickers");
        _game.Until(static () => ModelRoot.Instance!.DialogManager.HasDialogs);
        _game.WriteInClub(club, ben, "Go home!");
        var written = TimeUtils.ServerUnix();
        _game.Until(() => TimeUtils.ServerUnix() > written + 2);
        _game.Back();
        _game.Until(() => _game.Stage.HasText("Not okay? Hold a message to report it."));
        _game.Settle();
        _game.Stage.Hold("Bubble");
        _game.TapText("Report");
        Report("OpponentReportAbuse");

        _game.Tap("Club/Info");
        _game.Tap("ClubPreview/Report");
        Report("ClubReport");
        _game
            .Backend.Do(call =>
            {
                var looks = new GuildAttributesData
                {
                    Description = "We hum",
                    InviteStatus = new(GuildInviteStatus.Open),
                };
                BackendClubs.Edit(call, BackendClubs.Find(call, club)!, looks, "bee", "ZZ");
            })
            .Finish();

        IReadOnlyList<string> kept = [];
        _game.Backend.Do(call =>
            kept = call.Data.All($"select evidence from reports order by id", static row => row.GetString(0))
        );
        Assert.Equal(["Go home!", "Bees: We sting"], kept);
    }

    private void Report(string form)
    {
        _game.Tap($"{form}/What");
        var categories = ModelRoot.Instance!.ReportingManager;
        _game.Until(() => !categories.IsCategoriesFetchNeeded);
        _game.TapText(categories.GetSortedListOfCategories()[0]);
        _game.Tap("ScrollMultiSelect/Done");
        _game.Tap($"{form}/Send");
        _game.Tap($"{form}/Done");
    }
}
