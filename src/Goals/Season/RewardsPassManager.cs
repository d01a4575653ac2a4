using Lexaloo.Board;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

/// <summary>Knows the season that runs, and what its levels bring.</summary>
public sealed class RewardsPassManager : InjectableBase, IRewardsPassManager, ISeasonTiles, IGoalsLinks
{
    public const string PremiumPass = "lxo_vip_pass";
    private const string Plus = EconomyManager.RewardsPassPremiumPassPlusSuffix;
    private const string PlusUpgrade = EconomyManager.RewardsPassPremiumPassPlusUpgradeSuffix;

    private readonly ChallengesManager _challenges;
    private readonly PersonalGoalsListManager _goals;
    private readonly ExvoManager _experiments;
    private readonly FeatureProgressionManager _features;
    private readonly EconomyManager _economy;

    /// <summary>The ids of boxes that have opened by themselves, or should have. Nobody is bothered twice by one.</summary>
    private readonly HashSet<long> _attemptedAutoClaimMysteryBoxIds = [];

    public RewardsPassManager(
        ChallengesManager challenges,
        PersonalGoalsListManager goals,
        ExvoManager experiments,
        FeatureProgressionManager features,
        EconomyManager economy
    )
    {
        (_challenges, _goals, _experiments) = (challenges, goals, experiments);
        (_features, _economy) = (features, economy);
        Init(challenges, goals, experiments, features, economy);
    }

    /// <summary>Goals bring the season's keys.</summary>
    public bool HasGoals => _goals.IsEnabled;

    public bool IsEnabled => HasGoals && _experiments.IsOn(ExvoOptimizations.SeasonPass);

    public RewardsPassDooberChallengeModel? CurrentRewardsPassDooberChallenge =>
        _challenges
            .GetChallengesOfType(ChallengeType.SeasonPassDooberEvent)
            .OfType<RewardsPassDooberChallengeModel>()
            .FirstOrDefault();

    /// <summary>The one before, as long as the back end tells of it.</summary>
    public RewardsPassDooberChallengeModel? LastRewardsPassChallenge =>
        _challenges
            .ChallengeMap.Values.OfType<RewardsPassDooberChallengeModel>()
            .Where(static season => season.EndedAtTimestamp <= TimeUtils.ServerUnix())
            .MaxBy(static season => season.EndedAtTimestamp);

    /// <summary>What the player looks at: the season that runs, and the one before until the next is known.</summary>
    public RewardsPassDooberChallengeModel? ShownSeason =>
        CurrentRewardsPassDooberChallenge ?? LastRewardsPassChallenge;

    /// <summary>Whether there is a season for this player.</summary>
    public bool HasActiveChallenge => IsEnabled && IsFeatureUnlocked() && CurrentRewardsPassDooberChallenge is not null;

    public Task WhenSeasonKnown => _challenges.WhenPersonalChallengesKnown;

    /// <summary>Right after the first start on a device nobody knows yet whether the player has seasons.</summary>
    public Task WhenFeatureKnown =>
        IsFeatureUnlocked() ? Task.CompletedTask : _features.IsFeatureProgressionReadyObservable.WhenValueIsTrueAsync();

    /// <summary>Right after the start, or after its end, the season may only not be known yet.</summary>
    public async Task LookForSeason()
    {
        await WhenFeatureKnown;
        if (!HasActiveChallenge)
            await _challenges.FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true);
    }

    /// <summary>Another season may run by now.</summary>
    public bool IsSeasonAwaited => _challenges.ArePersonalChallengesKnown.IsAwaited;

    /// <summary>Whether the player sees where seasons are, also while there is none.</summary>
    public bool HasPlace =>
        HasActiveChallenge
        || IsEnabled && _features.IsFeatureProgressionReadyObservable.Value && _challenges.PersonalChallenges.Any();

    public SeasonTheme Theme => ShownSeason?.Theme ?? new(SeasonTheme.First);

    public long TimeLeftInCurrentSeason => CurrentRewardsPassDooberChallenge?.TimeLeftSeconds ?? 0;

    /// <summary>The player has bought the gold pass of this season.</summary>
    public bool HasVipForCurrentSeason => CurrentRewardsPassDooberChallenge?.HasPass == true;

    /// <summary>None as long as nobody can buy it.</summary>
    public PackageModel? VipPackage =>
        _economy.GetPackageModel(PremiumPass) is { IsIap: true } package ? package : null;

    /// <summary>The player hasn't the gold pass, and can buy it.</summary>
    public bool IsVipForSale => !HasVipForCurrentSeason && VipPackage is not null;

    /// <summary>The larger pass, with keys at once, or what is missing for it. None as long as its experiment is off.</summary>
    public PackageModel? VipPlusPackage =>
        PlusPass is not null && _economy.GetPackageModel(PlusPass) is { IsIap: true } package ? package : null;

    /// <summary>What the player could buy if the store had it.</summary>
    public IEnumerable<string> MissingPackages =>
        from pass in new[] { HasVipForCurrentSeason ? null : PremiumPass, PlusPass }
        where pass is not null && _economy.HasFetchedPackages.Value && _economy.GetPackageModel(pass) is null
        select pass;

    public int PlusKeys =>
        VipPlusPackage?.PackageProducts.FirstOrDefault(static line =>
            line.Product.ProductType.Value == CoinProductType.PersonalDoober
        )
            is { } keys
            ? keys.Quantity
            : 0;

    /// <summary>To which the keys of the larger pass lead, as players count them.</summary>
    public int LevelWithPlusKeys
    {
        get
        {
            if (CurrentRewardsPassDooberChallenge is not { } season)
                return 1;
            var (level, keys) = (season.Level, season.LevelProgress + PlusKeys);
            var levels = season.RewardsPassChallengeRewards;
            while (level + 1 < levels.Count && keys >= levels[level + 1].PointsToLevel)
                keys -= levels[++level].PointsToLevel;
            return level + 1;
        }
    }

    /// <summary>Beyond the last level they open nothing.</summary>
    public bool PlusKeysLeadOn => LevelWithPlusKeys > (CurrentRewardsPassDooberChallenge?.DisplayedLevel ?? 1);

    /// <summary>How long the larger pass takes to bring another move in solo games; 0 if it doesn't.</summary>
    public int RppSoloChallengeDesperateBuyRechargeInMinutes =>
        PlusSettings?.GetOrDefaultVariable("solo_desperatebuy_recharge", 0) ?? 0;

    /// <summary>The next level, for coins. Only for who is late, and never in the store.</summary>
    public PackageModel? NextLevelPackage =>
        CurrentRewardsPassDooberChallenge is { } season
            ? _economy.GetPackageModel($"season_level_{season.StartedAtTimestamp}_{season.Level + 1}")
            : null;

    /// <summary>What one tap takes. Where that is switched off it still takes what is left of earlier seasons.</summary>
    public IReadOnlyList<ClaimableItemModel> ClaimablesAtOnce =>
        _experiments.GetOptimization(ExvoOptimizations.SeasonPassConvenientClaim) is { } settings
        && settings.IsOn("claim_all_enabled")
            ? settings.GetOrDefaultVariable("claim_all_max_tiers", 0) is > 0 and var levels
                ? [.. Claimables.GroupBy(static item => item.Data.Level).Take(levels).SelectMany(static level => level)]
                : Claimables
            : PreviousClaimables;

    /// <summary>Boxes of the kinds that needn't wait for a tap.</summary>
    public IReadOnlyList<ClaimableItemModel> MysteryBoxForAutoClaim =>
        _experiments.GetOptimization(ExvoOptimizations.SeasonPass)?.GetJSONVariable<string[]>("auto_claim_mb_types")
            is { } types
            ?
            [
                .. Claimables.Where(item =>
                    types.Contains(item.Data.PackageIdentifier) && !_attemptedAutoClaimMysteryBoxIds.Contains(item.Id)
                ),
            ]
            : [];

    /// <summary>The gold pass is offered below the prizes, and where a season is greeted.</summary>
    public bool IsOfferedAlongTheWay =>
        IsVipForSale && _experiments.IsOn(ExvoOptimizations.SeasonPassMainRewards, "purchase_cta_enabled");

    /// <summary>Stands beside the price of the gold pass, such as "40 % off".</summary>
    public string PercentOffText =>
        _experiments.GetOptimization(ExvoOptimizations.SeasonPass)?.GetOrDefaultVariable("percent_off_text", "") ?? "";

    /// <summary>The gold pass keeps ads away for the rest of its season.</summary>
    public bool IsPremiumAdsFreeEnabled => _experiments.IsOn(ExvoOptimizations.SochalTokens, "ads_free_sp_enabled");

    /// <summary>Whoever sees no ads anyway isn't promised that.</summary>
    public bool BringsQuiet => IsPremiumAdsFreeEnabled && !_economy.HasNoAds();

    public int DaysBetweenCatchUpHints =>
        _experiments
            .GetOptimization(ExvoOptimizations.SeasonPass)
            ?.GetOrDefaultVariable("coin_catchup_tooltip_cooldown_days", 0)
        ?? 0;

    /// <summary>All that waits, also from seasons that are over.</summary>
    public IReadOnlyList<ClaimableItemModel> Claimables =>
        [.. _economy.UnclaimedRewardsPassItems().OrderBy(static item => item.Data.Level)];

    /// <summary>In the season that runs.</summary>
    public IReadOnlyList<ClaimableItemModel> CurrentClaimables =>
        [.. Claimables.Where(item => item.Data.ChallengeId == CurrentRewardsPassDooberChallenge?.Id)];

    public IReadOnlyList<ClaimableItemModel> PreviousClaimables =>
        [.. Claimables.Where(item => item.Data.ChallengeId != CurrentRewardsPassDooberChallenge?.Id)];

    IEnumerable<string> IRewardsPassManager.StickerRewards => GetRewards(CoinProductType.Sticker);

    IEnumerable<string> IRewardsPassManager.FrameRewards => GetRewards(CoinProductType.ProfileFrame);

    IEnumerable<string> ISeasonTiles.TileRewards => GetRewards(CoinProductType.Tileset);

    /// <summary>Of the season that runs, from level to level.</summary>
    public IEnumerable<RewardsPassRewardModel> Rewards =>
        from level in CurrentRewardsPassDooberChallenge?.RewardsPassChallengeRewards ?? []
        from isVip in new[] { false, true }
        let reward = GetReward(level, isVip)
        where reward is not null
        select reward;

    /// <summary>The best of what waits in this season: something to keep before all else, then the highest.</summary>
    public RewardsPassRewardModel? BestUnclaimedReward =>
        (
            from item in _economy.UnclaimedRewardsPassItems()
            where item.Data.ChallengeId == CurrentRewardsPassDooberChallenge?.Id
            let level = CurrentRewardsPassDooberChallenge?.RewardsPassChallengeRewards.Find(level =>
                level.Level == item.Data.Level
            )
            let reward = level is null ? null : GetReward(level, item.Data.Vip == true)
            where reward is not null
            orderby (reward.IsThing, reward.Level, reward.IsVip) descending
            select reward
        ).FirstOrDefault();

    /// <summary>Whether one waits in this season of which nobody has said yet what it holds.</summary>
    public bool HasUnknownReward => FirstClaimableLevel is not null && !_economy.HasFetchedPackages.Value;

    /// <summary>Nobody has said yet whether one waits.</summary>
    public bool AreClaimablesAwaited =>
        FirstClaimableLevel is null && _economy.HasFetchedInventorySinceColdLaunch.IsAwaited;

    /// <summary>In this season, from 0.</summary>
    public int? FirstClaimableLevel => CurrentClaimables.FirstOrDefault()?.Data.Level;

    private string? PlusPass =>
        PlusSettings is not null && CurrentRewardsPassDooberChallenge?.HasPlus == false
            ? PremiumPass + (HasVipForCurrentSeason ? PlusUpgrade : Plus)
            : null;

    private ExvoResult? PlusSettings =>
        _experiments.GetOptimization(ExvoOptimizations.SeasonPassPlus) is { } plus && plus.IsOn() ? plus : null;

    public bool IsFeatureUnlocked() => _features.IsFeatureUnlocked(MilestoneFeatureNames.RewardsPass);

    /// <returns>None on a level that brings nothing on this track.</returns>
    public RewardsPassRewardModel? GetReward(RewardsPassChallengeReward level, bool isVip) =>
        _economy.GetPackageModel(isVip ? level.GrantVipClaimable : level.GrantClaimable) is { } package
            ? new(level.Level, isVip, package)
            : null;

    public ClaimableItemModel? GetClaimableForReward(RewardsPassRewardModel reward) =>
        _economy
            .UnclaimedRewardsPassItems()
            .FirstOrDefault(item =>
                item.Data.ChallengeId == ShownSeason?.Id
                && item.Data.Level == reward.Level
                && item.Data.Vip == true == reward.IsVip
            );

    public RewardsPassRewardState GetState(RewardsPassRewardModel reward) =>
        GetClaimableForReward(reward) is not null ? RewardsPassRewardState.Claimable
        : reward.Level > (ShownSeason?.Level ?? 0) || reward.IsVip && ShownSeason?.HasPass != true
            ? RewardsPassRewardState.Locked
        : RewardsPassRewardState.Claimed;

    bool IRewardsPassManager.IsForSale(string package) =>
        !package.StartsWith(PremiumPass, StringComparison.Ordinal)
        || HasActiveChallenge && (package == PremiumPass ? IsVipForSale : package == VipPlusPackage?.PackageIdentifier);

    public void MarkAttemptedAutoClaimMysteryBox(IEnumerable<ClaimableItemModel> boxes) =>
        _attemptedAutoClaimMysteryBoxIds.UnionWith(boxes.Select(static box => box.Id));

    public bool DetermineProductIsClaimable(string productId) =>
        Rewards.Any(reward =>
            reward.FirstProductIdentifier == productId && GetState(reward) == RewardsPassRewardState.Claimable
        );

    /// <summary>Nobody buys the gold pass twice.</summary>
    public bool IsDeepLinkValid(DeepLinkParameters parameters) =>
        IsEnabled
        && !(
            parameters.LxSection is DeepLinkSection.DirectPurchase or DeepLinkSection.PurchaseDialog
            && HasVipForCurrentSeason
        );

    protected override void InitializeDefaults() => _attemptedAutoClaimMysteryBoxIds.Clear();

    private IEnumerable<string> GetRewards(CoinProductType type) =>
        Rewards
            .Where(reward => reward.Line?.Product.ProductType.Value == type)
            .Select(static reward => reward.FirstProductIdentifier!);
}
