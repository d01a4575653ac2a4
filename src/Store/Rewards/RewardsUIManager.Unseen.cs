namespace Lexaloo.Store;

// What the player has got is kept until he sees it. Should the game end before, it shows at the next start.
public sealed partial class RewardsUIManager
{
    /// <summary>For prizes that a feature shows itself, one after the other.</summary>
    public IReadOnlyList<PackageProductResponse> KeepUnseen(IEnumerable<MysteryBoxNormalReward> prizes)
    {
        PackageProductResponse[] lines =
        [
            .. prizes.Select(static prize => new PackageProductResponse
            {
                ProductIdentifier = prize.ProductIdentifier,
                Quantity = prize.GrantedCount,
            }),
        ];
        Save(model => model.Unseen.AddRange(lines));
        return lines;
    }

    public void MarkSeen(params IEnumerable<PackageProductResponse> lines)
    {
        if (Model.Unseen.RemoveAll(lines.Contains) > 0)
            Save();
    }

    protected override Task DoLogin()
    {
        PackageProductResponse[] left = [.. Model.Unseen];
        Model.Unseen.Clear();
        if (left.Length > 0)
            ShowArrival(left).DoNotAwait(Log<RewardsUIManager>.Instance);
        return Task.CompletedTask;
    }

    private async Task<IReadOnlyList<PackageProductResponse>> KeepUnseen(Task<MysteryBoxRewardsData?> claim)
    {
        var player = _player;
        await Task.WhenAny(claim);
        return player == _player && claim.IsCompletedSuccessfully && await claim is { } prizes
            ? KeepUnseen([.. prizes.NormalRewards, .. prizes.SpecialRewards])
            : [];
    }
}
