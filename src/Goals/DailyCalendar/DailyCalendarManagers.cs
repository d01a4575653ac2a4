using Lexaloo.Store;

namespace Lexaloo.Goals;

public static class DailyCalendarManagers
{
    extension(ModelRoot root)
    {
        public DailyLoginBonusManagerV1 DailyLoginBonusManagerV1 => root.Get<DailyLoginBonusManagerV1>();
        public DailyLoginBonusManagerV2 DailyLoginBonusManagerV2 => root.Get<DailyLoginBonusManagerV2>();
        public DailyLoginBonusUIManagerV2 DailyLoginBonusUIManagerV2 => root.Get<DailyLoginBonusUIManagerV2>();
    }

    public static ManagerTable AddDailyCalendar(this ManagerTable table) =>
        table
            .Add(static root => new DailyLoginBonusManagerV2(
                new DailyLoginBonusV2Service(root.Get<Outbox>()),
                root.ExvoManager,
                root.FeatureProgressionManager,
                root.DialogManager,
                root.RealtimeScheduler,
                root.IsOnline,
                root.Get<Outbox>()
            ))
            .Add(static root => new DailyLoginBonusManagerV1(
                root.Plenk.Get<IUserService>(),
                root.UserManager,
                () => root.DailyLoginBonusManagerV2,
                root.Plenk.Get<IProtoDatabase>(),
                root.RealtimeScheduler
            ))
            .Add(static root => new DailyLoginBonusUIManagerV2(
                root.DailyLoginBonusManagerV2,
                root.DailyLoginBonusManagerV1,
                root.DialogManager,
                root.NavigationManager,
                root.EconomyManager,
                root.RewardsUIManager,
                root.MysteryBoxManager,
                root.Plenk.Get<IProtoDatabase>(),
                root.WatchToEarnUIManager,
                root.Find<IGiftClubs>,
                root.Get<PopupEventsManager>
            ));
}
