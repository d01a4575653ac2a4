using Lexaloo.Simulation;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// The last move is made, and the player hasn't won: in games that sell moves he may have another one for a while. The
/// opponent passes meanwhile.
/// </summary>
internal sealed class MoveOffers : IBackendFeature
{
    // Named after the first games that had them.
    private const string EndTask = "solo.offer";

    /// <summary>How the client calls a move that a scene has paid for.</summary>
    private const string ForScene = "w2e_desperate_buy";

    /// <summary>And one that the larger season pass brings.</summary>
    private const string ForPass = "rpp_desperate_buy";

    public void Map(Routes routes)
    {
        routes.On<MoveStored>(AwaitAnswer);
        routes.On<GameDataSent>(HearAnswer);
        routes.Due(EndTask, End);
    }

    /// <summary>Ends a game that waits for an answer.</summary>
    public void Close(Call call, StoredGame game)
    {
        if (OfferIn(game) is { } rule)
            Decline(call, game, rule);
    }

    /// <summary>When the player has last paid coins for a move.</summary>
    public static DateTimeOffset LastPaid(Call call, HqxId player) =>
        DateTimeOffset.FromUnixTimeSeconds(
            call.Data.Number(
                $"""
                select max(time) from ledger
                where player = {player.Value} and count < 0 and source glob 'move * more in game *'
                """
            ) ?? 0
        );

    private static void AwaitAnswer(Call call, MoveStored news)
    {
        if (OfferIn(news.Game) is { } rule)
            call.Later(
                call.Now.AddSeconds(rule.GameOverDelay),
                EndTask,
                new { game = news.Game.Id, move = news.Game.Moves.Count }
            );
    }

    private static Reply? HearAnswer(Call call, GameDataSent news)
    {
        if (OfferIn(news.Game) is not { } rule)
            return null;
        var bought = news.Game.Data.NumOfDesperateBuyUses ?? 0;
        if (news.Sent.NumOfDesperateBuyUses > bought)
            return Sell(call, news.Game, rule, bought, news.Sent.CostModel?.Type);
        if (news.Sent.ExtraRules?.Exists(static told => told.MoveCountGameOverRule is { GameOverDelay: < 1 }) != true)
            return null;
        return Decline(call, news.Game, rule);
    }

    private static Reply? Sell(Call call, StoredGame game, MoveCountGameOverRuleData rule, int bought, string? way)
    {
        var (player, source) = (game.Players[^1], $"move {bought + 1} more in game {game.Id}");
        if (
            game.Kind.PriceOfMove(call, game, bought) is not { } price
            || !(
                way switch
                {
                    ForScene => IsPaidByScene(call, game),
                    ForPass => game.Kind.Type == GameType.SoloSeries && SeasonPrizes.TakeMove(call, player),
                    _ => IsPaid(price),
                }
            )
        )
            return Reply.Refuse(422, "the player has too few coins");
        rule.MoveCount += game.Players.Count;
        var paid = way is ForScene or ForPass ? 0 : price;
        game.Data.NumOfDesperateBuyUses = bought + 1;
        if (paid > 0)
            game.Data.NumOfCoinCostDbUsed = (game.Data.NumOfCoinCostDbUsed ?? 0) + 1;
        call.Tell(new MoveSold(game, paid, way == ForScene));
        if (game.Kind.PriceOfMove(call, game, bought + 1) is null)
            rule.GameOverDelay = 0;
        return null;

        bool IsPaid(int coins) => coins == 0 || call.Feature<Wallet>().Take(call, player, Wallet.Coins, coins, source);
    }

    private static bool IsPaidByScene(Call call, StoredGame game) =>
        call.Feature<SoloChallenges>().SellsForScene(call, game)
        && AdRewards.Use(call, game.Players[^1], WatchToEarnSurfacingPoint.SoloChallengeDesperateBuy);

    private static Reply? Decline(Call call, StoredGame game, MoveCountGameOverRuleData rule)
    {
        (rule.GameOverDelay, game.Data.RejectedDesperateBuy) = (0, true);
        return call.Feature<GameBook>().EndIfOver(call, game);
    }

    private void End(Call call)
    {
        var offer = call.Question.ReadObject();
        if (
            call.Feature<GameStore>().Find(call, (long)offer["game"]!) is { IsOver: false } game
            // The move that was sold may have been made since, and the next offer has a time of its own.
            && (offer["move"] is not { } move || (int)move == game.Moves.Count)
        )
            Close(call, game);
    }

    /// <returns>The rule that holds the game open; null while moves are left, or after the end.</returns>
    private static MoveCountGameOverRuleData? OfferIn(StoredGame game) =>
        game is { IsOver: false, Kind.SellsMoves: true }
        && game.Data.ExtraRules?.Select(static rule => rule.MoveCountGameOverRule).FirstOrDefault()
            is { GameOverDelay: > 0 } rule
        && game.Moves.Count >= rule.MoveCount
            ? rule
            : null;
}
