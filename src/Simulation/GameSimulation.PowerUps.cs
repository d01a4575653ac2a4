using System.Text;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;
using Lexaloo.Simulation.Rules;

namespace Lexaloo.Simulation;

/// <summary>The steps and abilities that act beside the moves.</summary>
public sealed partial class GameSimulation
{
    /// <summary>The power-up steps of the turn in progress that were applied.</summary>
    public int PartialMoveCount => _lastPartialMoveIndex + 1;

    public int SwapPlusUsedThisTurnCount => GetPartialMoveCountPlayedThisTurnForProductID(PartialMoveType.SwapPlus);
    public bool IsSwapPlusUsedThisTurn => SwapPlusUsedThisTurnCount > 0;
    public bool IsSwapPlusSuperchargeUsedThisTurn => SwapPlusUsedThisTurnCount > 1;
    public bool IsTileBoostUsedThisTurn =>
        GetPartialMoveCountPlayedThisTurnForProductID(PartialMoveType.TileBoostPowerup) > 0;

    private bool IsSuperScoreGame => Game.GameType == GameType.VadevIdeve;
    private IConfiguration? SuperScore => IsSuperScoreGame ? Game.GameData?.VadevIdeveData?.Configuration : null;

    /// <summary>The steps of a kind in the turn in progress, those not yet confirmed included.</summary>
    public int GetPartialMoveCountPlayedThisTurnForProductID(string productId)
    {
        var turn = LastTurnIndex + 1;
        var confirmed = Game.GetPartialMovesList(turn)?.Count(step => step.Type == productId) ?? 0;
        var pending = Game.PendingPartialMoves?.Count(step =>
            step.MoveIndex == turn && step.PartialMoveData.Type == productId
        );
        return confirmed + (pending ?? 0);
    }

    /// <summary>The letters given away by the turn's first swap plus, and by the later ones.</summary>
    public void GetSwappedLettersCurrentMove(out string swapPlusLetters, out string swapPlusSuperchargeLetters)
    {
        var letters = (Game.GameData?.IntermediateState?.PartialMoves ?? [])
            .Where(step => step.Type == PartialMoveType.SwapPlus)
            .Select(LettersOf)
            .ToList();
        swapPlusLetters = letters.FirstOrDefault("");
        swapPlusSuperchargeLetters = string.Concat(letters.Skip(1));
    }

    public bool ApplyPreMovePartialMove(PartialMoveData partialMove)
    {
        ISimulationMove? step = partialMove.Type switch
        {
            PartialMoveType.SwapPlus or PartialMoveType.SwapPlusTimedPowerup => new SwapPlusMove(partialMove, this),
            PartialMoveType.TileBoostPowerup => new TileBoostMove(partialMove, this, BoostType.Powerup),
            PartialMoveType.TileBoostStreaks => new TileBoostMove(partialMove, this, BoostType.Streaks),
            PartialMoveType.SuperAbility => new TileBoostMove(partialMove, this, BoostType.SuperAbility),
            _ => null,
        };
        if (step is null)
            return RejectStep("Pre", partialMove);
        if (!step.Apply(this))
            return false;
        if (ChecksumMatches(partialMove.BoardChecksum))
            return true;
        SetOutOfSync(
            $"Checksums do not match: Current Checksum: {BoardChecksum} New Checksum: {partialMove.BoardChecksum}. game: {Game.Id} partial move: {partialMove.Id}."
        );
        return false;
    }

    public bool ApplyPostMovePartialMove(PartialMoveData partialMove)
    {
        BoostType? boostType = partialMove.Type switch
        {
            PartialMoveType.PostMoveSuperAbility => BoostType.PostMoveSuperAbility,
            PartialMoveType.PostMovePowerfulTile => BoostType.PostMovePowerfulTile,
            PartialMoveType.PostMoveFireTile => BoostType.PostMoveFireTile,
            _ => null,
        };
        return boostType is { } type
            ? new TileBoostMove(partialMove, this, type).Apply(this)
            : RejectStep("Post", partialMove);
    }

    /// <summary>Takes back the fire-tile boosts whose time has run out.</summary>
    public void ValidateLimitedTurnMoves()
    {
        foreach (var move in _limitedTurnBoostedMoves)
            move.ValidateLimitedBoost(this);
    }

    /// <summary>
    /// Once a turn, before anything in it that counts a boost, shows it or passes it on, whether it is played now or read
    /// from a record.
    /// </summary>
    public void CheckBoostsOfNewTurn()
    {
        if (_turnOfBoostCheck == LastTurnIndex + 1)
            return;
        _turnOfBoostCheck = LastTurnIndex + 1;
        ValidateLimitedTurnMoves();
    }

    /// <summary>Gives a tile in the local player's rack the points of the upgrade-letter abilities.</summary>
    public void CheckApplyUpgradeLetterAbility(GameboardTile tile)
    {
        var rules = Game.GetGameRules(this).OfType<UpgradeLetterRule>().ToList();
        var points = AddUp(rules.Where(rule => rule.Matches(tile, this)).Select(rule => rule.Data.Points));
        foreach (var rule in rules)
            rule.ApplyUpgradeToTile(tile, this, rules, points);
    }

    /// <summary>Gives a tile the points of the simmer abilities for its turns in the local player's rack.</summary>
    public void CheckApplySimmerAbility(GameboardTile tile)
    {
        var rules = Game.GetGameRules(this).OfType<SimmerRule>().ToList();
        var points = AddUp(rules.Select(rule => rule.Data.Points));
        foreach (var rule in rules)
            rule.ApplySimmer(this, tile, rules, points);
    }

    // Points come from records, and Sum would throw where they overflow.
    private static int AddUp(IEnumerable<int> points) => points.Aggregate(0, (sum, value) => sum + value);

    private void CheckApplySimmerAbilityToRackOf(int player) => ForEachTileOfLocalRack(player, CheckApplySimmerAbility);

    private void CheckApplyUpgradeLetterAbilityToRackOf(int player) =>
        ForEachTileOfLocalRack(player, CheckApplyUpgradeLetterAbility);

    // The abilities are the local player's alone.
    private void ForEachTileOfLocalRack(int player, Action<GameboardTile> apply)
    {
        if (player != LocalPlayerIndex)
            return;
        foreach (var tile in _tileRackForPlayers[player].Tiles)
            apply(tile);
    }

    private bool RejectStep(string kind, PartialMoveData partialMove)
    {
        var message = $"{kind} move partial move type \"{partialMove.Type}\" not supported by this version of the game";
        Assert(false, message);
        SetOutOfSync(message);
        return false;
    }

    private string LettersOf(PartialMoveData step)
    {
        var letters = new StringBuilder();
        foreach (var item in MoveUtils.ParseTileIds(step.Metadata?.TileIds ?? ""))
            if (
                MoveUtils.ParseTileId(item) is { } id
                && TileBagLanguage.GetLetterByTileBagIndex(id, Game.SimulationType) is { } letter
            )
                letters.Append(letter.Text).Append(',');
        return letters.ToString();
    }
}
