/*
 * Builds the page models that RewardsDialogViewModel shows one after the other. Each Generate
 * method looks up a row of texts by id, where a caller's contentId replaces the default, and adds
 * what the page needs to its model. GeneratePages puts them in order for a claim whose prizes are
 * known, and Show feeds the result into the open dialog before it ends the flow.
 * ShowWatch2EarnReward instead opens a dialog of its own with a single page.
 */
namespace Lexaloo.Store;

// Makes the pages, with the texts that rows have for them.
public sealed partial class RewardsUIManager
{
    /// <summary>
    /// Limits the received pages only: 20 normal prizes make pages of 9, 9 and 2, while the summary
    /// takes all 20 at once.
    /// </summary>
    private const int MostOnPage = 9;

    public RewardContentIntroModel GenerateIntroModel(string? brandImage, string? contentId = null) =>
        new(GetDialogContentData(contentId ?? "mystery_box_content_intro")) { BrandImage = brandImage };

    public RewardContentGrantingModel GenerateGrantMysteryBoxModel(string boxAssetName, string? contentId = null) =>
        new(GetDialogContentData(contentId ?? "mystery_box_content_granting")) { MysteryBoxAssetName = boxAssetName };

    /// <param name="claim">Tells what is in the boxes.</param>
    public RewardContentCongratulationsModel GenerateCongratulationsMysteryBoxModel(
        IReadOnlyList<string?> boxAssetNames,
        Task claim,
        RewardsShow? show = null
    ) =>
        new(GetDialogContentData(show?.CongratulationsId ?? "mystery_box_content_congratulations"))
        {
            // What waits without a look needs no box.
            MysteryBoxAssetNames = [.. boxAssetNames.OfType<string>()],
            LoadingTask = claim,
            BrandImage = show?.BrandImage,
            LocReplacements = show?.LocReplacements,
        };

    /// <summary>
    /// ForceHideSkipAll keeps the skip-all button away even when several pages wait behind this
    /// one. Skippable still allows the next or OK button.
    /// </summary>
    public RewardContentUserCongratulationsModel GenerateMOTDCongratulationsModel(
        UserModel user,
        int movesCount,
        string? contentId = null
    ) =>
        new(GetDialogContentData(contentId ?? "motd_content_congratulations"))
        {
            Skippable = true,
            ForceHideSkipAll = true,
            UserModel = user,
            MovesCount = movesCount,
        };

    /// <summary>
    /// Puts the whole list on one page. Only GeneratePages cuts it to MostOnPage, so other callers
    /// must keep it short themselves.
    /// </summary>
    public RewardContentReceivedModel GenerateReceivedModel(
        IReadOnlyList<MysteryBoxNormalReward> rewards,
        string? contentId = null
    ) => new(GetDialogContentData(contentId ?? "mystery_box_content_received")) { Skippable = true, Rewards = rewards };

    /// <param name="dynamicBodyKey">In place of the page's own text.</param>
    public RewardDooberModel GenerateDooberModel(
        MysteryBoxNormalReward reward,
        bool shouldDisplayClaimRibbon = false,
        LocKey? dynamicBodyKey = null,
        string? contentId = null
    ) =>
        new(GetDialogContentData(contentId ?? "mystery_box_content_doober"))
        {
            Skippable = true,
            Reward = reward,
            ShouldDisplayClaimRibbon = shouldDisplayClaimRibbon,
            DynamicBodyKey = dynamicBodyKey,
        };

    public RewardContentSpecialModel GenerateSpecialModel(MysteryBoxTileReward reward, string? contentId = null)
    {
        // Adds an entry for a style the player has no data on yet, so the progress below can be
        // read. With a stored progress of 0 and 5 granted the page shows 5; with 12 stored and 5
        // granted it shows 12.
        var style = _tiles.GetOrAddUserDataForTileSet(reward.ProductIdentifier);
        return new(GetDialogContentData(contentId ?? "mystery_box_content_special"))
        {
            Skippable = true,
            Reward = reward,
            // Without an answer it isn't known how many there were before.
            Progress = Math.Max(style.CollectionProgress, reward.GrantedCount),
            TotalQuantity = style.CollectionTarget,
        };
    }

    /// <summary>
    /// RewardsDialogViewModel recognises this model by its type when the player leaves the page,
    /// and reports the id and count of its Reward.
    /// </summary>
    public RewardTimedPowerupModel GenerateTimedPowerupModel(
        MysteryBoxTimedPowerupReward reward,
        string? contentId = null
    ) =>
        new(GetDialogContentData(contentId ?? "mystery_box_content_timed_powerup"))
        {
            Skippable = true,
            Reward = reward,
        };

    /// <summary>
    /// The club is passed on only if a guild trophy is among the rewards; otherwise the page has no
    /// offer, and its buttons show at once. OnShow runs when the page replaces the one before, not
    /// when it is made here. For claims, RewardsUIManager.Show sets OnSummary to the handler that
    /// marks the prizes as seen.
    /// </summary>
    public RewardContentSummaryModel GenerateSummaryModel(
        IReadOnlyList<MysteryBoxNormalReward> rewards,
        string? contentId = null,
        PackageModel? package = null,
        string? continueTextKey = null,
        RewardsShow? show = null
    ) =>
        new(GetDialogContentData(contentId ?? "mystery_box_content_summary"))
        {
            Skippable = true,
            LocReplacements = show?.LocReplacements,
            WatchToEarnButtonAction = show?.WatchToEarnButtonAction,
            WatchToEarnRewardAmount = show?.WatchToEarnRewardAmount ?? 0,
            Club = rewards.Any(static reward => reward.ProductIdentifier == EconomyManager.GuildsTrophy)
                ? show?.Club
                : null,
            Rewards = rewards,
            Package = package,
            ContinueTextKey = continueTextKey,
            OnPageTurned = show?.OnPageTurned,
            OnShow = show?.OnSummary,
        };

    /// <summary>Shows what a scene has brought.</summary>
    /// <param name="coins">What another one would bring.</param>
    /// <param name="watchAgain">None when the same place has no other one today.</param>
    /// <param name="isLast">Whether no other place has one either.</param>
    /// <param name="seeOffers">What there is in its place.</param>
    public Task ShowWatch2EarnReward(
        MysteryBoxNormalReward reward,
        int coins,
        Action? watchAgain,
        bool isLast,
        bool rewardWouldExceedCoinCap,
        Action? seeOffers = null
    ) =>
        SpawnRewardsDialogAsync<RewardsDialogViewModel>(
            new([
                new RewardDooberModel(GetDialogContentData("ui_watch_to_earn_reward"))
                {
                    // With a further scene or offers to choose, Skippable is false, which hides
                    // both next and OK; the close button stays in either case. For the text,
                    // offers come before the reached view cap, and that before the coin cap. If
                    // none applies, the key is null and the page keeps its own text.
                    Reward = reward,
                    Skippable = watchAgain is null && seeOffers is null,
                    ShowCloseButton = true,
                    DynamicBodyKey =
                        seeOffers is not null ? LocMain.Key("tapjoy_offerwall_w2e_info")
                        : isLast ? LocMain.Key("w2e_view_cap_reached")
                        : watchAgain is not null && rewardWouldExceedCoinCap ? LocMain.Key("w2e_coin_cap_reached")
                        : null,
                    WatchToEarnButtonAction = watchAgain,
                    WatchToEarnRewardAmount = coins,
                    OfferwallButtonAction = seeOffers,
                },
            ])
        );

    /// <summary>
    /// Runs lazily, while Show adds the pages to the flow. Show has by then waited for the tile
    /// styles among the prizes, which the ownership check and the progress on the special pages
    /// read.
    /// </summary>
    private IEnumerable<RewardContentModelBase> GeneratePages(MysteryBoxRewardsData data, RewardsShow show)
    {
        // What is complete has a dialog of its own later.
        var specials = data.SpecialRewards.Where(reward => !_tiles.IsTilesetOwned(reward.ProductIdentifier)).ToList();
        // Without anything that has a page of its own, the summary alone says it all.
        if (!show.ShowOnlySummary && (specials.Count > 0 || show.ReceivedId is not null))
        {
            // Without normal prizes there is no chunk and so no received page. A null ReceivedId
            // falls back to the default row.
            foreach (var rewards in data.NormalRewards.Chunk(MostOnPage))
                yield return GenerateReceivedModel(rewards, show.ReceivedId);
            // One page for each special prize, in the order of the claim. Kinds without a page
            // type of their own get the doober page.
            foreach (var reward in specials)
                yield return reward switch
                {
                    MysteryBoxTimedPowerupReward timed => GenerateTimedPowerupModel(timed),
                    MysteryBoxTileReward pieces => GenerateSpecialModel(pieces),
                    _ => GenerateDooberModel(reward),
                };
        }
        // Comes last in every case and lists all prizes, also the owned styles filtered out above.
        // Two normal prizes and one owned style, without a ReceivedId, give just this page with
        // three entries.
        yield return GenerateSummaryModel(
            [.. data.NormalRewards, .. data.SpecialRewards],
            show.SummaryId,
            show.Package,
            show: show
        );
    }

    /// <summary>For pages of a feature of its own.</summary>
    public ProtoRewardDialogContent? GetDialogContentData(string id)
    {
        var content = _rows.GetDataByTypeAndId<ProtoRewardDialogContent>(id);
        // A missing row is logged but doesn't throw; the null goes on to the constructor of the
        // page model, so new callers must expect it.
        if (content is null)
            Log<RewardsUIManager>.Error("GetDialogContentData could not load data for protoId={0}", id);
        return content;
    }
}
