/*
 * Decides whether a player may start a solo game and writes the rules it is played by. Begin
 * refuses with a reason or returns null to let the game start; once its checks are through,
 * SetRules copies the settings, the opponent and the player's standing into the game's data. Later
 * questions are answered from that data: NameOpponent goes by the sequence id and goal kept there,
 * and PriceOfMove by the count of moves paid for in coins.
 */
using Lexaloo.Simulation;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A game against an opponent of a solo ladder. The player's client moves for both, and the rows say the rest.</summary>
internal sealed class SoloGame(SoloChallenges challenges) : GameKind
{
    public const string CreateType = "FastSoloSeries";

    public override GameType Type => GameType.SoloSeries;

    public override bool Is(string createType, GameDataModel data) => createType == CreateType;

    public override Reply? Begin(Call call, StoredGame game, GameDataModel sent)
    {
        var player = game.Players[^1];
        if (game.Players[0] != SoloChallenges.OpponentOf(call))
            return Reply.Refuse(422, "the opponent is another");
        // The same time for both ends asks for what runs now. FindGoal turns a ladder's id and the
        // place in it into one place in the whole sequence: were ladders 5 long, goal 1 of the
        // third would be 2 * 5 + 1 = 11. The rest of Begin counts in these places.
        var found = SoloCalendar
            .Find(call, call.Now, call.Now)
            .Select(sequence => (Sequence: sequence, Goal: sequence.FindGoal(sent.ChallengeId, sent.GoalIndex)))
            .FirstOrDefault(static pair => pair.Goal is not null);
        // With no match FirstOrDefault gives a pair of nulls, which fails this pattern too.
        if (found is not { Sequence: { } running, Goal: { } goal })
            return Reply.Refuse(422, "there is no such ladder now");
        var attempts = new SoloAttempts(call, player, running.Id);
        // Place 0 has nobody before it. As places run on over ladders, the first opponent of a
        // ladder needs the last of the ladder before.
        if (goal > 0 && !attempts.HasBeaten(goal - 1))
            return Reply.Refuse(422, "the opponent before isn't beaten yet");
        if (SoloChallenges.HasRunningGame(call, player, running.Id))
            return Reply.Refuse(422, "another game is open");
        var rules = challenges.Rules(call);
        // Last of the checks because it takes tickets: a refusal after it would cost the player
        // some for no game.
        if (!call.Feature<SoloTickets>().Take(call, player, rules.PriceOf(running.Theme.Opponents[goal])))
            return Reply.Refuse(422, "the player has too few tickets");
        (game.Data.ChallengeId, game.Data.GoalIndex) = (sent.ChallengeId, sent.GoalIndex);
        SetRules(call, game, running, goal, attempts);
        challenges.Begin(call, game, running, goal);
        return null;
    }

    /// <summary>As the rows have them for this opponent, and as the player stands with him.</summary>
    private void SetRules(Call call, StoredGame game, SoloSequence running, int goal, SoloAttempts attempts)
    {
        var (data, rules, opponent) = (game.Data, challenges.Rules(call), running.Theme.Opponents[goal]);
        (data.IsSoloProgression, data.ServerCreateGameOverMove) = (true, true);
        data.BotConfig = SoloShown.GameOf(rules, opponent, game.Players[0]);
        data.Board = new BoardLayout { Layout = SoloShown.BoardOf(call, opponent) };
        data.ExtraRules =
        [
            new()
            {
                MoveCountGameOverRule = new() { MoveCount = rules.Moves, GameOverDelay = rules.OfferSeconds },
            },
            .. SoloShown.RulesOf(call, opponent.Board),
        ];
        if (SoloTileBag.RuleOf(call, running.Theme.MoreBlanks, data.GameLang.Value) is { } bag)
            data.ExtraRules.Add(new() { OverrideTileBagRule = bag });
        data.PowerupData = rules.HelpersOf(running.Theme.IsFlash);
        if (data.PowerupData.TileFreezePowerupData is not null)
            data.ExtraRules.Add(new() { TileFreezeRule = new() { TileFreezeInfo = [] } });
        // The streak is stored as it stands at the start, and SoloStreaks goes by it. The first of
        // MovePrices is for the first move and the rest are the additional ones: prices 10, 20, 20
        // give 2 additional buys at 20 each.
        data.SoloChallengeExtraData = new()
        {
            ChallengeSequenceId = running.Id,
            GoalAbsoluteIndex = goal,
            CustomGameboardName = opponent.Board,
            InitialGoalProgress = attempts.HasBeaten(goal) ? 1 : 0,
            SoloCurrentWinStreak = attempts.WinsInRow,
            SoloStreakBonus = attempts.WinsInRow >= rules.StreakWins,
            SoloStreakBonusAmount = rules.StreakAfter(attempts.WinsInRow).BonusPoints,
            IsAdditionalDesperateBuyEnabled = rules.MovePrices.Count > 1,
            MaxAdditionalDesperateBuys = rules.MovePrices.Count - 1,
            DesperateBuyProgressiveCosts = [.. rules.MovePrices.Skip(1)],
        };
    }

    /// <summary>All of them are one player, but each has a name in his theme.</summary>
    public override object NameOpponent(Call call, StoredGame game, HqxId player) =>
        game.Data.SoloChallengeExtraData is { } about
        && SoloCalendar.FindById(call, about.ChallengeSequenceId) is { } sequence
            ? NameInTheme($"solo_{sequence.Theme.Id}", about.GoalAbsoluteIndex)
            : base.NameOpponent(call, game, player);

    public override bool IsPartnerMovedByClient => true;

    /// <summary>Until its ladder ends.</summary>
    public override TimeSpan? PatienceOf(Call call, StoredGame game) => null;

    /// <summary>
    /// Two counts decide in PriceOfMove: bought ends the sale once it reaches the number of prices,
    /// but only moves paid for in coins pick the price. With prices 10, 20, 20 and two bought, none
    /// for coins, the third still costs 10.
    /// </summary>
    public override bool SellsMoves => true;

    /// <summary>What a scene or the season has paid for makes the next one no dearer.</summary>
    public override int? PriceOfMove(Call call, StoredGame game, int bought) =>
        challenges.Rules(call).MovePrices is var prices && bought < prices.Count
            ? prices[game.Data.NumOfCoinCostDbUsed ?? 0]
            : null;
}
