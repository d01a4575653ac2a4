using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Objects;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// Extra moves, for games that end after a number of them.
public sealed partial class GameModel
{
    private const int ExtraMoves = 2;

    /// <summary>Whether the game has reached its last move, and the player may buy some more.</summary>
    public bool IsWaitingForDesperateBuyDecision
    {
        get
        {
            if (
                GameData.ExtraRules is not { Count: > 0 } rules
                || GameData.RejectedDesperateBuy == true
                || Moves.Count == 0
                || HasGameEndingMove
                || !MayBuyMore()
            )
                return false;
            foreach (var rule in rules.Select(rule => rule.MoveCountGameOverRule).OfType<MoveCountGameOverRuleData>())
            {
                if (rule.MoveCount is { } last && last != Moves.Count)
                    return false;
                if (rule.GameOverDelay > 0)
                    return true;
            }
            return false;
        }
    }

    /// <summary>The game as it goes on after the purchase. It is the back end that decides.</summary>
    public GameDataModel CreateGameDataForLegendaryLadderDesperateBuy(int cost) =>
        CreateGameDataForDesperateBuy(DesperateBuyUseType.Regular, cost, bought =>
        {
            if (bought.LegendaryLadderChallengeExtraData is not { } ladder)
                return true;
            if (cost > 0)
                ladder.PaidDesperateBuysUsed++;
            return (bought.NumOfDesperateBuyUses ?? 0) >= ladder.MaxDesperateBuysAllowed;
        });

    /// <summary>The game as it goes on after the purchase. It is the back end that decides.</summary>
    public GameDataModel CreateGameDataForAcceptedDesperateBuy(DesperateBuyUseType type, int cost) =>
        CreateGameDataForDesperateBuy(type, cost, bought =>
        {
            StopAiming(bought.BotConfig);
            var solo = GameData.SoloChallengeExtraData;
            return solo is not { IsAdditionalDesperateBuyEnabled: true }
                || (GameData.NumOfDesperateBuyUses ?? 0) >= (solo.MaxAdditionalDesperateBuys ?? 0) + 1;
        });

    /// <summary>The game as it ends without another purchase, once the back end agrees.</summary>
    public GameDataModel CreateGameDataForRejectedDesperateBuy()
    {
        var refused = GameData.CustomDeepCopy();
        FindMoveCountRule(refused)?.GameOverDelay = 0;
        return refused;
    }

    public MoveOfferAnswer AnswerOffer(bool isAccepted) =>
        new(Id!.Value, GameData.NumOfDesperateBuyUses ?? 0, isAccepted);

    public void AddTileFreezeCoordinates(TileFreezeInfo squares)
    {
        if (GameData.ExtraRules?.Find(rule => rule.TileFreezeRule is not null)?.TileFreezeRule is { } rule)
            (rule.TileFreezeInfo ??= []).Add(squares);
        else
            Log<GameModel>.Error("Could not find rule while adding Tile Freeze coordinates");
    }

    /// <summary>Remembers which modes the opponent's app can play.</summary>
    public void SaveOpponentSupportedVersion() =>
        GameData.OpponentSupportedGamemodeVersion = Opponent?.SupportedGameModeVersion ?? 0;

    /// <summary>Since it was remembered last.</summary>
    public bool HasOpponentUpdatedToSupportVersion(long expectedVersion) =>
        GameData.OpponentSupportedGamemodeVersion < expectedVersion
        && Opponent?.SupportedGameModeVersion >= expectedVersion;

    /// <param name="isLast">Whether no further purchase can follow.</param>
    private GameDataModel CreateGameDataForDesperateBuy(
        DesperateBuyUseType type,
        int cost,
        Func<GameDataModel, bool> isLast
    )
    {
        var bought = GameData.CustomDeepCopy();
        if (FindMoveCountRule(bought) is not { } rule)
            return bought;
        rule.MoveCount += ExtraMoves;
        if (isLast(bought))
            rule.GameOverDelay = 0;
        bought.NumOfDesperateBuyUses = (bought.NumOfDesperateBuyUses ?? 0) + 1;
        if (cost > 0)
            bought.NumOfCoinCostDbUsed = (bought.NumOfCoinCostDbUsed ?? 0) + 1;
        bought.CostModel = new() { Type = type.GetEnumStringValue(), Amount = cost };
        return bought;
    }

    private bool MayBuyMore()
    {
        var used = GameData.NumOfDesperateBuyUses ?? 0;
        if (GameData.LegendaryLadderChallengeExtraData is { } ladder)
            return used < ladder.MaxDesperateBuysAllowed;
        return IsSoloSeries
            && GameData.SoloChallengeExtraData is { } solo
            && (solo.MaxAdditionalDesperateBuys is not { } most || used < most + 1);
    }

    private static MoveCountGameOverRuleData? FindMoveCountRule(GameDataModel game) =>
        game.ExtraRules?.Find(rule => rule.MoveCountGameOverRule is not null)?.MoveCountGameOverRule;

    /// <summary>The opponent then simply plays well.</summary>
    private static void StopAiming(GameDataBotConfig? bot)
    {
        if (bot is not null)
            (bot.RangeMidpoint, bot.RangeWidth, bot.DifficultyAdjustment) = (0, 0, 0);
    }
}
