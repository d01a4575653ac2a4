using Brisko.Core.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.People;

namespace Lexaloo.Events;

internal static class QuickPlaySamples
{
    [Sample]
    public static Task Lobby(ModelRoot root) => Show<QPELobbyMainViewModel>(root);

    [Sample]
    public static Task Table(ModelRoot root) => Show<QPELeaderboardScreenViewModel>(root);

    [Sample]
    public static Task Tickets(ModelRoot root) => Show<EnergyRefillDialogViewModel>(root, "sample");

    [Sample]
    public static void Introduction(ModelRoot root) => root.QuickPlayEventsUIManager.ShowFtueOverlay("sample");

    [Sample]
    public static async Task Cards(ModelRoot root)
    {
        await Prepare(root);
        // The back end's own challenges are there by then.
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
        var week = new ChallengeModel();
        week.Update(
            new ChallengeResponse
            {
                Id = 1,
                Type = new(ChallengeType.QuickPlayEvent),
                Status = new(ChallengeStatus.Published),
                StartedAtTimestamp = TimeUtils.ServerUnix() - TimeUtils.DayInSeconds,
                EndedAtTimestamp = TimeUtils.ServerUnix() + 2 * TimeUtils.DayInSeconds,
                Progress = [],
            }
        );
        root.ChallengesManager.ChallengeMap[week.Id] = week;
        PanelScreen.ShowCards(
            ("events/QuickPlayRow", []),
            (
                "events/QuickPlayCard",
                [new EventCarouselSectionData(EventCarouselSection.QuickPlayEvents, 0, true, false, ""), 0]
            )
        );
    }

    private static async Task Show<T>(ModelRoot root, params object?[] data)
        where T : DialogViewModelBase
    {
        await Prepare(root);
        root.DialogManager.SpawnDialogWithData<T>(data);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    private static async Task Prepare(ModelRoot root)
    {
        await EventTabSamples.LogIn(root);
        root.EnergyManager.Configure(QuickPlayEventsManager.Tickets, new(5, 3600, 5, 0));
        root.EnergyManager.UpdateEnergyWithServerResponse(
            new()
            {
                Energies = new()
                {
                    [QuickPlayEventsManager.Tickets] = new() { Amount = 2, EnergyRegenTime = TimeUtils.ServerUnix() },
                },
            }
        );
        root.QuickPlayLeaderboardManager.Model.CurrentLeaderboard = new(
            "sample",
            TimeUtils.ServerUnix() + 2 * TimeUtils.DayInSeconds,
            [
                .. root
                    .UserManager.Friends.Take(4)
                    .Prepend(root.UserManager.CurrentUser!)
                    .Select(static (user, rank) => new LeaderboardUserModel(user.BriskoAccountId, rank, 90 - 7 * rank)),
            ]
        );
    }
}
