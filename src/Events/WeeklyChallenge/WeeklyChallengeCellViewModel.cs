using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>The weekly challenge: how far the player is, what it brings, and who has done it already.</summary>
public sealed class WeeklyChallengeCellViewModel : ViewModelBase
{
    private const int FacePileMaxUsers = 4;

    public long TimeLeft => Challenge?.TimeLeftSeconds ?? 0;

    public string Title => Weekly.GetWeeklyChallengeCellTitle();

    public string GoalText => Goal is { } goal ? GoalTexts.GetDescriptionForGoal(goal) : "";

    public int GoalValue => Goal?.GoalValue ?? 0;

    public int WeeklyChallengeProgress => Math.Clamp(Goal?.Progress ?? 0, 0, GoalValue);

    public float WeeklyChallengeProgressAsFloat => GoalValue > 0 ? (float)WeeklyChallengeProgress / GoalValue : 0;

    /// <summary>Friends who have done it, as many as have room.</summary>
    public IReadOnlyList<UserModel> FacePileUsers { get; private set; } = [];

    public bool HasFacePile => FacePileUsers.Count > 0;

    public int FriendsCount { get; private set; }

    public string FriendName { get; private set; } = "";

    public bool HasNews =>
        FriendsCount > 0 || Weekly.IsCurrentChallengeComplete() || Weekly.UnclaimedMysteryBox is not null;

    public string NewsKey =>
        Weekly.UnclaimedMysteryBox is not null ? "weekly_challenge_box"
        : FriendsCount > 1 ? "weekly_challenge_friends"
        : FriendsCount == 1 ? "weekly_challenge_friend"
        : "weekly_challenge_done";

    public IAssetRef<object>? BadgeImage => AssetRef.Of(Weekly.Badge?.ImageName);

    public IAssetRef<object>? MysteryBoxIcon =>
        Weekly.GetWeeklyChallengeReward() is { } reward
            ? ModelRoot.MysteryBoxManager.GetIconAsset(reward.ThumbnailImage)
            : null;

    private static WeeklyChallengeUIManager Weekly => ModelRoot.WeeklyChallengeUIManager;

    private static ChallengeModel? Challenge => ModelRoot.ChallengesManager.CurrentWeeklyChallenge;

    private static ChallengeGoalModel? Goal => Challenge?.Progress?.FirstOrDefault();

    /// <summary>Opens a box that waits, or leads to where the goal is reached.</summary>
    public void OnPress()
    {
        Counters.Count(
            "flows",
            "challenge",
            "click_widget",
            attribute: ModelRoot.Plenk.Get<AppInfo>().BuildFullVersion
        );
        if (Weekly.UnclaimedMysteryBox is { } box)
        {
            ModelRoot
                .RewardsUIManager.ClaimMysteryBoxAndSurfaceRewards(box)
                .DoNotAwait(Log<WeeklyChallengeCellViewModel>.Instance);
            return;
        }
        if (Goal is not { } goal)
            return;
        ModelRoot
            .DeepLinkManager.HandleParameters(
                ModelRoot.PersonalGoalsListUIManager.GetLinkParameters(goal.Type, ChallengeType.Weekly)
            )
            .DoNotAwait(Log<WeeklyChallengeCellViewModel>.Instance);
    }

    public void OnFacePilePress()
    {
        PlayerCardModel[] cards = [.. FacePileUsers.Select(static friend => new PlayerCardModel(friend, "challenge"))];
        ModelRoot.DialogManager.SpawnDialogWithData<PlayerCardCarouselDialogViewModel>(cards[0].UserModel.HqxId, cards);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(Show);
        Events.Add<InventoryUpdatedEvent>(Show);
        Show();
    }

    private void Show()
    {
        var friends = Weekly.GetFriendsWhoHaveDoneIt();
        FacePileUsers = [.. friends.Take(FacePileMaxUsers)];
        (FriendsCount, FriendName) = (friends.Count, friends.LastOrDefault()?.DisplayName ?? "");
        NotifyEverything();
    }
}
