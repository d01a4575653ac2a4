using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What a player asks about his own things.</summary>
internal sealed class InventoryRequests : IBackendFeature
{
    public void Map(Routes routes)
    {
        routes.Hqx.Get("inventory_items", call => Reply.With(call.Feature<Wallet>().Show(call)));
        routes.Hqx.Get("coin_transactions/balance", ShowCoins);
        routes.Hqx.Post("inventory_items/use", Use);
        routes.Hqx.Post("inventory_items/claim", call => Reply.With(Claim(call)));
        routes.Hqx.Post("inventory_items/extended_claim", ClaimWithLevel);
    }

    private static Reply ShowCoins(Call call) =>
        Reply.With(new CoinBalance { Coins = call.Feature<Wallet>().Count(call, call.Player, Wallet.Coins) });

    private static Reply Use(Call call)
    {
        var use = call.Question.Read<UseInventoryItemParams>();
        var wallet = call.Feature<Wallet>();
        if (use.ProductIdentifier is not { } product || product == Wallet.Coins)
            return Reply.Refuse(400);
        var taken = new ItemTaken(product);
        if (call.Tell(taken) is { } refusal)
            return refusal;
        if (
            !taken.IsKept
            && !wallet.Take(call, call.Player, product, 1, Wallet.SourceOf(call, $"use in game {use.GameId}"))
        )
            return Reply.Refuse(422);
        var answer = new UseInventoryItemResponse
        {
            ProductIdentifier = product,
            InventoryQuantity = wallet.Count(call, call.Player, product),
        };
        return call.Tell(new ItemUsed(use, answer))
            ?? call.Feature<GameBook>().HearOfUse(call, use, answer)
            ?? Reply.With(answer);
    }

    private static Reply ClaimWithLevel(Call call)
    {
        var claimed = Claim(call);
        var player = new UserDataResponse();
        call.Tell(new PlayerDataShown(player));
        return Reply.With(
            new InventoryItemsExtendedClaimResponse
            {
                ClaimableItems = claimed,
                User = new UserLevelResponse
                {
                    Level = player.Level,
                    Xp = player.Xp,
                    XpForCurrentLevel = player.XpForCurrentLevel,
                    XpToNextLevel = player.XpToNextLevel,
                },
            }
        );
    }

    /// <summary>What nobody holds for the player is left out.</summary>
    private static Dictionary<string, List<ClaimableItemResponse>> Claim(Call call)
    {
        var answer = new Dictionary<string, List<ClaimableItemResponse>>();
        var ids = (call.Question.ReadObject().TextAt("claimable_ids") ?? "").Split(',');
        foreach (var text in ids.Distinct())
            if (
                long.TryParse(text, out var id)
                && call.Feature<Wallet>().Claim(call, call.Player, id) is var (data, granted)
            )
                answer[text] = [ToResponse(data, granted)];
        return answer;
    }

    private static ClaimableItemResponse ToResponse(ClaimableInventoryItemData data, Granted granted) =>
        new()
        {
            Data = new ClaimableItemDataResponse
            {
                AchievementId = data.AchievementId,
                AchievementTierIndex = data.AchievementTierIndex,
                BonusLevel = data.BonusLevel,
                ChallengeId = data.ChallengeId,
                ClaimType = data.ClaimType.BackingValue,
                GrantingLevel = data.GrantingLevel,
                Level = data.Level,
                PackageIdentifier = data.PackageIdentifier,
            },
            Package = granted.Counts,
        };
}
