/*
 * Stages the trophy dialogs as samples. Each joins a league first, directly or through another
 * sample, and then opens its dialog; where something moves, a fixed delay decides at which moment
 * the sample ends.
 */
using Brisko.Core.Tasks;
using Lexaloo.Goals;

namespace Lexaloo.Clubs;

internal static class TrophySamples
{
    [Sample]
    public static async Task Flight(ModelRoot root)
    {
        await LeagueSamples.Join(root);
        root.DialogManager.SpawnDialogWithData<TrophyWalletHudViewModel>(
            new TrophyWalletHudData(
                TrophySourcesType.TrophySourceOneWord,
                [new(LocMain.Text("guilds_trophy_source_one_word"), 10)]
            )
        );
        // After tweening in, the wallet waits 1.35 seconds and flies for 0.65, so 1.9 seconds end
        // before the count starts to rise.
        await TaskUtil.Delay(TimeSpan.FromSeconds(1.9));
    }

    [Sample]
    public static async Task First(ModelRoot root)
    {
        await LeagueSamples.Join(root);
        root.DialogManager.SpawnDialogWithData<GuildsTrophyMomentFtueViewModel>(10);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task FirstInLeague(ModelRoot root)
    {
        await First(root);
        // Relies on First leaving its dialog on the stack.
        root.DialogManager.DialogStack.GetDialog<GuildsTrophyMomentFtueViewModel>()!.OnCtaPressed();
    }

    /// <summary>What the second day of the week gives to members.</summary>
    [Sample]
    public static async Task Gift(ModelRoot root)
    {
        await LeagueSamples.Join(root);
        await root.DailyLoginBonusManagerV2.FetchDailyLoginBonusCalendar();
        root.DailyLoginBonusUIManagerV2.ShowPopup();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        // Counted from 0, so this is the second day. The cells must exist by now, hence the fetch,
        // the popup and the delay before it.
        Stage.Current.Find("Week")!.Below<DailyLoginBonusCellV2ViewModel>().ElementAt(1).ShowContents();
    }

    [Sample]
    public static async Task Summary(ModelRoot root)
    {
        await LeagueSamples.Join(root);
        root.DialogManager.SpawnDialogWithData<TrophySummaryOverlayViewModel>();
    }

    [Sample]
    public static async Task Sources(ModelRoot root)
    {
        await LeagueSamples.Join(root);
        root.DialogManager.SpawnDialogWithData<GuildsTrophySourceScreenViewModel>();
    }
}
