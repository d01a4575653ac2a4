using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;

namespace Lexaloo.Goals;

internal static class DailyCalendarSamples
{
    [Sample]
    public static async Task Week(ModelRoot root)
    {
        await LogIn(root);
        root.DailyLoginBonusUIManagerV2.ShowPopup();
    }

    /// <summary>The third day was missed, and today's gift waits.</summary>
    [Sample]
    public static async Task MiddleOfWeek(ModelRoot root)
    {
        await LogIn(root);
        await root.DailyLoginBonusManagerV2.LogDialogCalendarViewed();
        var week = root.DailyLoginBonusManagerV2.Model;
        week.CurrentClaimIndex = 3;
        foreach (var (day, reward) in week.WeeklyRewardState.Index())
            reward.Status =
                day < 2 ? ClaimStatus.Claimed
                : day <= 3 ? ClaimStatus.Unclaimed
                : ClaimStatus.Upcoming;
        root.DailyLoginBonusUIManagerV2.ShowPopup();
    }

    [Sample]
    public static async Task Gift(ModelRoot root) =>
        (await ShowWeek(root)).Below<DailyLoginBonusCellV2ViewModel>().ElementAt(6).ShowContents();

    /// <summary>What may be in it.</summary>
    [Sample]
    public static async Task GoldBox(ModelRoot root) =>
        (await ShowWeek(root)).Above<DailyLoginBonusCardV2ViewModel>()!.ShowBonusContents();

    [Sample]
    public static async Task Taken(ModelRoot root)
    {
        await LogIn(root);
        await root.DailyLoginBonusManagerV2.ClaimDailyLoginBonusCalendar();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1.5));
    }

    /// <summary>As the store shows it while the week is switched off.</summary>
    [Sample]
    public static async Task Month(ModelRoot root)
    {
        await LogIn(root);
        var month = root.DailyLoginBonusManagerV1;
        (month.Model.InProgressCalendarId, month.Model.LastCollectedDay) = (month.ActiveCalendarId, 26);
        ShowInStore("goals/LoginMonthCard");
    }

    /// <summary>Beside the time of the next gift.</summary>
    [Sample]
    public static async Task SceneForCoins(ModelRoot root)
    {
        await LogIn(root);
        ShowInStore("goals/LoginScene");
    }

    /// <summary>Today's gift has been taken.</summary>
    [Sample]
    public static async Task NextGift(ModelRoot root)
    {
        await Taken(root);
        root.DialogManager.ForceCloseAllDialogs();
        PanelScreen.ShowCards(("goals/LoginWeekCollapsed", []));
    }

    private static async Task<SceneObject> ShowWeek(ModelRoot root)
    {
        await MiddleOfWeek(root);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        return Stage.Current.Find("Week")!;
    }

    private static void ShowInStore(string section)
    {
        var screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        screen.Add<ScreenCanvasScaler>();
        screen.Add<CanvasRaycaster>();
        Content.Load<SceneObject>(section).WaitInPlace()!.Clone(screen).Get<ViewModelBase>()!.Initialize();
    }

    private static async Task LogIn(ModelRoot root)
    {
        _ = root.DailyLoginBonusUIManagerV2;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        await root.DailyLoginBonusManagerV2.FetchDailyLoginBonusCalendar();
    }
}
