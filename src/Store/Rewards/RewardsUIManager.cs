using Brisko.Core.Tasks;
using Lexaloo.Board;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Observables;

namespace Lexaloo.Store;

/// <summary>
/// Shows players what they got, for all features. The boxes open while the claim is on its way; what was in them follows.
/// A show waits until the one before has closed.
/// </summary>
public sealed partial class RewardsUIManager : InjectableBaseWithModel<RewardsUIManagerModel>, IRewardsUIManager
{
    private const string PrizeWaitsDialog = "PrizeWaitsDialog";

    private readonly DialogManager _dialogs;
    private readonly EconomyManager _economy;
    private readonly MysteryBoxManager _boxes;
    private readonly RewardsManager _rewards;
    private readonly CustomTilesManager _tiles;
    private readonly IProtoDatabase _rows;
    private readonly Outbox _outbox;
    private readonly HashSet<string> _arrived = [];
    private readonly Dictionary<long, Task<bool>> _opening = [];
    private readonly SequentialTaskCoordinator _turns = new(nameof(RewardsUIManager));

    /// <summary>Shows for an earlier player don't begin any more.</summary>
    private int _player;

    public RewardsUIManager(
        DialogManager dialogs,
        EconomyManager economy,
        MysteryBoxManager boxes,
        RewardsManager rewards,
        CustomTilesManager tiles,
        IProtoDatabase rows,
        Outbox outbox
    )
    {
        (_dialogs, _economy, _boxes, _rewards, _tiles, _rows) = (dialogs, economy, boxes, rewards, tiles, rows);
        _outbox = outbox;
        outbox.ShowLate<PackageWish, GrantPackageResponse>(this, (wish, given) =>
            wish.IsShown ? ShowArrival(given.PackageProducts ?? []) : Task.CompletedTask
        );
        outbox.ShowLate<ClubPurchase, PurchaseCoinProductResponse>(this, (_, bought) =>
            ShowArrival(bought.PackageProduct ?? [])
        );
        outbox.ShowLate<PrizeClaim, Dictionary<string, List<ClaimableItemResponse>>>(this, (_, claimed) =>
            ShowArrival(claimed)
        );
        Init(dialogs, economy, boxes, rewards, tiles);
    }

    Task IRewardsUIManager.ClaimMysteryBoxAndSurfaceRewards(MysteryBoxModel box) =>
        ClaimMysteryBoxAndSurfaceRewards(box);

    /// <summary>These have been opened, and what was in them shows by itself once the back end answers.</summary>
    public bool IsOnItsWay(params IEnumerable<long> boxes) => _outbox.IsOpen(new PrizeClaim(string.Join(',', boxes)));

    /// <summary>Opens a box that waits. Who opens it once more, while it opens by itself, sees the same show to its end.</summary>
    /// <returns>Whether he has seen what was in it. Else that comes by itself later.</returns>
    public Task<bool> ClaimMysteryBoxAndSurfaceRewards(MysteryBoxModel box, RewardsShow? show = null)
    {
        if (!_opening.TryGetValue(box.Id, out var opening) || opening.IsCompleted)
            _opening[box.Id] = opening = Open();
        return opening;

        async Task<bool> Open()
        {
            var claim = _boxes.Claim([box.Id]);
            await ShowClaimRewards([LookOf(box.Claimable.Data.PackageIdentifier)], claim, show);
            return claim.IsCompletedSuccessfully && await claim is not null;
        }
    }

    /// <summary>Asks for a package that the player can have, and shows what was in it.</summary>
    public async Task ShowClaimRewardDialog(string packageId, RewardsShow? show = null)
    {
        var answer = await _economy.GrantPackage(packageId, wish: new(packageId, IsShown: true));
        _dialogs.SpawnVerdictDialog(answer.Verdict);
        await ShowRewards(answer.ResponseValue?.PackageProducts ?? [], LookOf(packageId), show);
    }

    /// <param name="boxAssetNames">The looks of the boxes that open.</param>
    /// <param name="claim">What is in them; none when nobody knows yet.</param>
    public Task ShowClaimRewards(
        IReadOnlyList<string?> boxAssetNames,
        Task<MysteryBoxRewardsData?> claim,
        RewardsShow? show = null
    ) => ShowClaimingDialog([GenerateCongratulationsMysteryBoxModel(boxAssetNames, claim, show)], claim, show);

    /// <summary>Shows everything on one page, as soon as it is known.</summary>
    public Task ShowSummary(Task<MysteryBoxRewardsData?> claim, RewardsShow? show = null) =>
        ShowClaimingDialog([], claim, (show ?? RewardsShow.Usual) with { ShowOnlySummary = true });

    /// <summary>Shows what is the player's already, if there is anything.</summary>
    /// <param name="box">The look of the one in which it was, if any.</param>
    public Task ShowRewards(IEnumerable<PackageProductResponse> products, string? box = null, RewardsShow? show = null)
    {
        // The show keeps it from here on.
        MarkSeen(products);
        return ShowRewards(_rewards.GenerateMysteryBoxRewardsData(products), box, show);
    }

    /// <summary>The same for what a leaderboard has brought.</summary>
    public Task ShowRewards(LeaderboardRewardResponse prize, RewardsShow? show = null) =>
        ShowRewards(_rewards.GenerateMysteryBoxRewardsData(prize.Products), prize.PackageThumbnail, show);

    /// <summary>Shows what left-over tokens of a collection have become.</summary>
    public Task ShowExcessTokensExchangeRewardsDialog(LeaderboardRewardResponse prize) =>
        ShowClaimingDialog(
            [],
            Task.FromResult<MysteryBoxRewardsData?>(_rewards.GenerateMysteryBoxRewardsData(prize.Products)),
            new RewardsShow { SummaryId = "collections_excess_token_reward" }
        );

    /// <summary>Shows some pages, and then what the player got. Ends when he has closed the last of it.</summary>
    public Task ShowClaimingDialog(
        IReadOnlyList<RewardContentModelBase> startingPages,
        Task<MysteryBoxRewardsData?> claim,
        RewardsShow? show = null
    )
    {
        var unseen = KeepUnseen(claim);
        return InTurn(() => Show(startingPages, claim, unseen, show ?? RewardsShow.Usual));
    }

    /// <summary>Opens the dialog for pages of a feature's own, or one that the feature derived from it.</summary>
    /// <returns>Takes further pages until its flow is ended. None when it doesn't open.</returns>
    public Task<T?> SpawnRewardsDialogAsync<T>(RewardsDialogData data)
        where T : RewardsDialogViewModel
    {
        var opened = new TaskCompletionSource<T?>();
        var show = InTurn(async () =>
        {
            if (await Open<T>(data) is not var (dialog, flow))
                return;
            opened.SetResult(flow);
            await dialog.WhenClosed;
        });
        show.Callback(_ => opened.TrySetResult(null));
        show.DoNotAwait(Log<RewardsUIManager>.Instance);
        return opened.Task;
    }

    protected override void DeInitializeBeforeModelReset()
    {
        _player++;
        _arrived.Clear();
        _opening.Clear();
        _expected.Clear();
        _lastWon = null;
    }

    /// <summary>For what came by itself: it shows as soon as nothing else is open.</summary>
    public async Task ShowArrival(IReadOnlyList<PackageProductResponse> products)
    {
        var player = _player;
        KeepUnseen(products);
        await _economy.HasFetchedPackages.WhenValueIsTrueAsync();
        await _dialogs.WhenNothingIsOpen();
        if (player != _player)
            return;
        await ShowRewards(products);
    }

    /// <summary>Keys of goals show in their season.</summary>
    private Task ShowArrival(Dictionary<string, List<ClaimableItemResponse>> claimed) =>
        ShowArrival([
            .. claimed
                // Who has waited may have opened the same once more, together with others.
                .Where(one => _arrived.Add(one.Key))
                .SelectMany(static one => one.Value)
                .Where(static item => item.Data?.ClaimType.StringEnumOrDefault<ClaimType>() != ClaimType.PersonalGoals)
                .SelectMany(EconomyManager.ProductsOf)
                .Select(static line => new PackageProductResponse
                {
                    ProductIdentifier = line.Product,
                    Quantity = line.Count,
                }),
        ]);

    private Task ShowRewards(MysteryBoxRewardsData rewards, string? box = null, RewardsShow? show = null)
    {
        var known = Task.FromResult<MysteryBoxRewardsData?>(rewards);
        return rewards.IsEmpty ? Task.CompletedTask
            : box is null ? ShowSummary(known, show)
            : ShowClaimRewards([box], known, show);
    }

    private async Task InTurn(Func<Task> show)
    {
        var player = _player;
        using var turn = _turns.GetTaskSlot();
        await turn.WhenReady();
        if (player == _player)
            await show();
    }

    private async Task Show(
        IReadOnlyList<RewardContentModelBase> startingPages,
        Task<MysteryBoxRewardsData?> claim,
        Task<IReadOnlyList<PackageProductResponse>> unseen,
        RewardsShow show
    )
    {
        var data = new RewardsDialogData(startingPages, ExpectsMore: true, show.OnContinue);
        if (await Open<RewardsDialogViewModel>(data) is not var (dialog, flow))
            return;
        // A claim that fails is logged, and its prizes wait.
        claim.DoNotAwait(Log<RewardsUIManager>.Instance);
        await Task.WhenAny(claim);
        var rewards = claim.IsCompletedSuccessfully ? await claim : null;
        string[] styles =
        [
            .. rewards?.SpecialRewards.OfType<MysteryBoxTileReward>().Select(static one => one.ProductIdentifier) ?? [],
        ];
        if (styles.Length > 0)
            await _tiles.Expect(styles);
        if (dialog.IsClosed)
            return;
        var lines = await unseen;
        foreach (var page in rewards is null ? [] : GeneratePages(rewards, show with { OnSummary = HandleSeen }))
            flow.AddToFlow(page);
        flow.EndFlow();
        await dialog.WhenClosed;
        if (rewards is null)
            await _dialogs.SpawnStandardDialog(PrizeWaitsDialog).UntilClosed();

        // The summary doesn't come again, also if the game ends while it stands there.
        void HandleSeen()
        {
            MarkSeen(lines);
            LocalStorageService.Instance.SaveNow().DoNotAwait(Log<RewardsUIManager>.Instance);
        }
    }

    private async Task<(DialogController Dialog, T Flow)?> Open<T>(RewardsDialogData data)
        where T : RewardsDialogViewModel
    {
        if (_dialogs.SpawnDialogWithData<T>(data) is not { } dialog)
            return null;
        await dialog.WhenLoadComplete;
        if (dialog.Dialog?.Get<T>() is not { } flow)
            return null;
        await flow.Initialized.WhenValueIsTrueAsync();
        return (dialog, flow);
    }

    private string? LookOf(string? packageId) => _economy.GetPackageModel(packageId)?.ThumbnailImage;
}
