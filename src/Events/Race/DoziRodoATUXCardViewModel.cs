using Lexaloo.Board;
using Lexaloo.Common.Time;

namespace Lexaloo.Events;

/// <summary>Where the player is in the race, above the cards after a turn.</summary>
public sealed class DoziRodoATUXCardViewModel : AfterTurnBannerViewModel
{
    public static int Steps => ModelRoot.DoziRodoManager.Steps;

    public static int Goal => ModelRoot.DoziRodoManager.CurrentTierData?.DashPointGoal ?? 1;

    public static int Position => ModelRoot.DoziRodoManager.Position;

    public static float FillValue => (float)Steps / Goal;

    public static long TimeLeft => ModelRoot.DoziRodoManager.DoziRodoChallengeModel?.TimeLeftSeconds ?? 0;

    public static bool IsEndingSoon => TimeLeft < TimeUtils.HourInSeconds;

    public static IAssetRef<object>? BoxIcon => RaceBox.GetIcon(ModelRoot, ModelRoot.DoziRodoManager.CurrentReward);

    /// <summary>Nobody hides the player.</summary>
    public static IReadOnlyList<DoziRodoLeaderboardRankingData> RaceUsers =>
        [
            .. (ModelRoot.DoziRodoManager.CurrentLeaderboard?.Rankings ?? [])
                .Where(static racer => !racer.Id.IsEmpty())
                .OrderBy(static racer => racer.Id == ModelRoot.UserManager.CurrentUser?.HqxId),
        ];

    public void OpenHub()
    {
        DoziRodoTaxonomy.TrackAtuxClick();
        Dialog?.HandleAfterTurnCellCtaPress();
        ModelRoot.DoziRodoUIManager.OpenRace("atux");
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        DoziRodoTaxonomy.TrackAtuxView();
        Events.Add<ChallengesUpdatedEvent>(NotifyEverything);
        NotifyEverything();
        ModelRoot.DoziRodoManager.FetchLeaderboard().DoNotAwait(Log<DoziRodoATUXCardViewModel>.Instance);
    }
}
