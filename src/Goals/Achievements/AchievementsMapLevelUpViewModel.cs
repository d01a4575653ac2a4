/*
 * Shows one level that was reached and lets the player take its prize. The dialog keeps just the
 * level number and whether a claim is running; the texts, images and prize state are looked up
 * from the managers on each read. A tap leads through ClaimPrize to Claim, which puts on a frame
 * if the prize was one and then closes the dialog.
 */
using Lexaloo.People;

namespace Lexaloo.Goals;

/// <summary>A new level, its book, and what it brings. A frame can be put on at once.</summary>
public sealed class AchievementsMapLevelUpViewModel : DialogViewModelBase
{
    private int _level;
    private bool _isClaiming;

    /// <summary>
    /// Looked up anew on each read, and null when the map has no section for the level; the getters
    /// below then fall back to empty texts or no image.
    /// </summary>
    public AchievementsMapGenreSectionModel? Section =>
        ModelRoot.AchievementsMapManager.GetGenreSectionFromLevel(_level);

    public int ToLevelNumber => _level;

    public AssetRef<object>? ToBook => Section?.BookImage;

    public AssetRef<object>? Emblem => Section?.Emblem;

    public string Title => Section?.Title ?? "";

    public string AuthorName => Section?.Author ?? "";

    public string Excerpt => Section?.Excerpt ?? "";

    public AssetRef<object>? Prize => Section?.RewardImage;

    public string PrizeName => Section?.RewardName ?? "";

    /// <summary>It still waits.</summary>
    public bool HasPrize => ModelRoot.AchievementsManager.GetUnclaimedPrize(_level) is not null;

    /// <summary>
    /// While frames are not enabled, a frame counts as any other prize: HasOther is true,
    /// ProfileFrame is null and the button offers to take it.
    /// </summary>
    public bool HasFrame =>
        HasPrize
        && Section is { IsRewardProfileFrame: true }
        && ModelRoot.InventoryUIManager.IsProfileFrameAchievementsEnabled;

    public bool HasOther => HasPrize && !HasFrame;

    public UserModel? User => ModelRoot.UserManager.CurrentUser;

    /// <summary>As it will look on the player.</summary>
    public AssetRef<object>? ProfileFrame => HasFrame ? Prize : null;

    public bool HasProfileFrame => ProfileFrame is not null;

    public LocKey ClaimText => LocMain.Key(HasFrame ? "frames_put_on" : "achievement_take_prize");

    public void ClaimPrize()
    {
        if (_isClaiming)
            return;
        AchievementsTaxonomy.TrackLevelUpDialogGoToRewards();
        Claim().DoNotAwait(Log<AchievementsMapLevelUpViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _level))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<InventoryUpdatedEvent>(FollowPrize);
        NotifyEverything();
    }

    /// <summary>It may have come by itself, or on another device. Whoever takes it here sees it until it is on.</summary>
    private void FollowPrize()
    {
        // During a claim the inventory changes before the answer is handled, and a refresh then
        // would take the prize out of the dialog; Claim notifies or closes when it is done.
        if (!_isClaiming)
            NotifyEverything();
    }

    private async Task Claim()
    {
        _isClaiming = true;
        // Read before the claim, because HasFrame is true just while the prize is unclaimed and
        // would turn false afterwards.
        var frame = HasFrame ? Section!.RewardId : null;
        var isClaimed = await ModelRoot.AchievementsUIManager.ClaimPrize(_level);
        if (isClaimed && frame is not null)
            ModelRoot
                .ProfileFramesManager.EquipProfileFrameAsync(frame)
                .DoNotAwait(Log<AchievementsMapLevelUpViewModel>.Instance);
        _isClaiming = false;
        // The dialog may have gone while the claim was awaited; the frame is put on above in
        // either case.
        if (!this.IsAlive())
            return;
        if (isClaimed)
            Close();
        else
            NotifyEverything();
    }
}
