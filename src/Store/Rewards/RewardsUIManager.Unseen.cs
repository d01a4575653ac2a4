namespace Lexaloo.Store;

// What the player has got is kept until he sees it. Should the game end before, it shows at the next start.
public sealed partial class RewardsUIManager
{
    /// <summary>For prizes that a feature shows itself. A tile style among them has no page of its own later.</summary>
    public IReadOnlyList<PackageProductResponse> KeepUnseen(IReadOnlyCollection<MysteryBoxNormalReward> prizes)
    {
        foreach (var style in prizes.OfType<MysteryBoxTileReward>())
            _tiles.MarkTold(style.ProductIdentifier);
        return Keep(prizes);
    }

    /// <summary>For what is the player's as soon as he has won it, and shows after some moments.</summary>
    public void KeepUnseen(IEnumerable<PackageProductResponse> products)
    {
        PackageProductResponse[] lines = [.. products.Except(Model.Unseen)];
        if (lines.Length == 0)
            return;
        Save(model => model.Unseen.AddRange(lines));
        LocalStorageService.Instance.SaveNow().DoNotAwait(Log<RewardsUIManager>.Instance);
    }

    public void MarkSeen(params IEnumerable<PackageProductResponse> lines)
    {
        if (Model.Unseen.RemoveAll(lines.Contains) > 0)
            Save();
    }

    protected override Task DoLogin()
    {
        if (Model.Unseen.Count > 0)
            ShowArrival([.. Model.Unseen]).DoNotAwait(Log<RewardsUIManager>.Instance);
        return Task.CompletedTask;
    }

    private async Task<IReadOnlyList<PackageProductResponse>> KeepUnseen(Task<MysteryBoxRewardsData?> claim)
    {
        var player = _player;
        await Task.WhenAny(claim);
        return player == _player && claim.IsCompletedSuccessfully && await claim is { } prizes
            ? Keep([.. prizes.NormalRewards, .. prizes.SpecialRewards])
            : [];
    }

    private IReadOnlyList<PackageProductResponse> Keep(IEnumerable<MysteryBoxNormalReward> prizes)
    {
        PackageProductResponse[] lines =
        [
            .. prizes.Select(static prize => new PackageProductResponse
            {
                ProductIdentifier = prize.ProductIdentifier,
                Quantity = prize.GrantedCount,
            }),
        ];
        KeepUnseen(lines);
        return lines;
    }
}
