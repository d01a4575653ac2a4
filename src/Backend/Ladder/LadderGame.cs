/*
 * Sets up and prices games that belong to a level of a ladder run. Begin checks the request
 * against the running event and the player's open run, fills the game's data from the theme's
 * level, and at last ties the game to that level through LadderRuns. The opponent is first in
 * Players and the player last, an order on which the methods here and the scoring in LadderRuns
 * depend. PriceOfMove later reads the extra data that Begin has written.
 */
using Lexaloo.Simulation;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A game on the ladder. The player's client moves for both, and the rows and his run say the rest.</summary>
internal sealed class LadderGame : GameKind
{
    /// <summary>A lost game waits so long for another move. The event's end comes first.</summary>
    private const int OfferSeconds = 604_800;

    public override GameType Type => GameType.LegendaryLadder;

    public override bool Is(string createType, GameDataModel data) => createType == "LegendaryLadder";

    public override Reply? Begin(Call call, StoredGame game, GameDataModel sent)
    {
        var player = game.Players[^1];
        if (game.Players[0] != LadderShown.OpponentOf(call))
            return Reply.Refuse(422, "the opponent is another");
        if (
            EventCalendar.FindNow(call, ChallengeType.LegendaryLadderChallenge) is not { } running
            || running.Id != sent.ChallengeId
            || LadderRun.FindLast(call, player, running.Id) is not { IsOver: false } run
        )
            return Reply.Refuse(422, "there is no run");
        // Levels count from 0, so a run with three rows is at place 2. A game id above 0 means
        // that this level has its game already.
        var place = run.Levels.Count - 1;
        if (place != sent.GoalIndex || run.Last.Game > 0)
            return Reply.Refuse(422, "the level isn't the next, or its game runs");

        var theme = LadderShown.ThemeOf(call, running);
        var level = theme.Levels[place];
        var rules = LadderShown.GameOf(LadderShown.PlayedBefore(call, player, running), level);
        // Goes into both the rule and the extra data below. LadderRuns judges the level by the
        // extra data, so the two must be the same number.
        var target = rules.GetTargetScore(average: 0);
        var data = game.Data;
        (data.ChallengeId, data.GoalIndex) = (running.Id, place);
        (data.IsSoloProgression, data.ServerCreateGameOverMove) = (true, true);
        rules.BotId = game.Players[0];
        data.BotConfig = rules;
        data.Board = new BoardLayout { Layout = LadderShown.BoardOf(call, level) };
        data.PowerupData = call.Feature<SoloChallenges>().Rules(call).HelpersOf(isFlash: true);
        // The rule for the number of moves has to stay first: LadderRuns.AddAbilities replaces the
        // abilities later and inserts them at index 1.
        data.ExtraRules =
        [
            new()
            {
                // Doubled because two sides move: 10 moves in the level become 20 in the game.
                MoveCountGameOverRule = new() { MoveCount = 2 * level.Moves, GameOverDelay = OfferSeconds },
            },
            .. LadderAbilities.RulesOf(call, run.Abilities),
            .. data.PowerupData.TileFreezePowerupData is null
                ? (GameRuleData[])[]
                : [new() { TileFreezeRule = new() { TileFreezeInfo = [] } }],
            new() { TargetScoreRule = new() { TargetScore = target } },
            .. SoloShown.RulesOf(call, level.Board),
        ];
        if (SoloTileBag.RuleOf(call, theme.MoreBlanks, data.GameLang.Value) is { } bag)
            data.ExtraRules.Add(new() { OverrideTileBagRule = bag });
        // At the top there is no next game to use a bonus in, so the last of 5 levels, place 4,
        // promises none. LadderRuns.Count draws by the same rule.
        data.LegendaryLadderChallengeExtraData = new()
        {
            GameboardId = level.Board,
            TargetScore = target,
            MaxDesperateBuysAllowed = LadderShown.Rules(call).MoveCosts.Length,
            PotentialBonusAbility = place < theme.Levels.Length - 1,
        };
        // From here on the level has a game id, so a second request for the same level is refused
        // above.
        LadderRuns.Begin(call, run, game);
        return null;
    }

    /// <summary>Abilities and target are the player's, whoever moves.</summary>
    public override HqxId ViewerOf(StoredGame game, HqxId mover) => game.Players[^1];

    /// <summary>All of them are one player, but each has a name in his theme.</summary>
    public override object NameOpponent(Call call, StoredGame game, HqxId player) =>
        EventCalendar.FindById(call, game.Data.ChallengeId ?? 0) is { } running
            ? NameInTheme($"ladder_{LadderShown.ThemeOf(call, running).Id}", game.Data.GoalIndex)
            : base.NameOpponent(call, game, player);

    public override bool IsPartnerMovedByClient => true;

    /// <summary>Until the event ends.</summary>
    public override TimeSpan? PatienceOf(Call call, StoredGame game) => null;

    public override bool SellsMoves => true;

    /// <summary>
    /// Null means that no more moves are sold. The limit is checked first, so free moves use it up
    /// too, but they don't advance the price: with three costs and one free move, the prices are 0,
    /// costs[0], costs[1], then null.
    /// </summary>
    public override int? PriceOfMove(Call call, StoredGame game, int bought)
    {
        var costs = LadderShown.Rules(call).MoveCosts;
        return bought >= costs.Length ? null
            : LadderRuns.CountFreeMoves(call, game.Players[^1], game.Data.ChallengeId!.Value) > 0 ? 0
            : costs[game.Data.LegendaryLadderChallengeExtraData!.PaidDesperateBuysUsed];
    }
}
