/*
 * Turns puzzle data into a game: it lays out the board, fills the bag, picks which tile is drawn
 * and rewrites recorded moves into tiles. The bag is filled by the letters of TileBagLanguage, and
 * draws look tiles up by that language's indexes too. Draws depend on the rack of player 0, which
 * shows how much of the anchor word has been dealt. The game is over once no tiles remain.
 */
using System.Text;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Rules;

/// <summary>A word wheel: one player finds the words of a grid with the letters of one word.</summary>
public sealed class WordWheelRule(IWordWheelRuleData data)
    : SimulationRule(
        GameRulesConstants.WordWheelRule,
        SimulationRuleFeature.TileBag
            | SimulationRuleFeature.GameOver
            | SimulationRuleFeature.TileBagSetUp
            | SimulationRuleFeature.ValidPlacement
            | SimulationRuleFeature.ModifyMove
            | SimulationRuleFeature.GameSpecSetUp
    )
{
    // Not 0, which would make it a blank.
    private const int TileScore = -1;

    /// <summary>
    /// Integer division puts the start of a 7 by 5 board at (3, 2). Cells may repeat, for instance
    /// where words cross, and a repeated key would make ToDictionary throw.
    /// </summary>
    public override GameSpec SetUpGameSpec(GameSimulation simulation) =>
        new(
            data.Width,
            data.Height,
            new Coord(data.Width / 2, data.Height / 2),
            data.RackSize,
            data.Cells.Distinct().ToDictionary(cell => cell, _ => BoardBonusTileType.WordWheelEmptyCell)
        );

    public override bool SetUpInitialLetterBag(GameSimulation simulation)
    {
        foreach (var (text, count) in data.LetterCounts)
            if (simulation.TileBagLanguage.GetLetterByText(text) is { } letter)
                simulation.CreateAndAddLetter(letter.WordIndex, TileScore, count);
            else
                simulation.Assert(false, "WordWheel puzzle contains a letter that is not in the language");
        return true;
    }

    /// <summary>Deals the letters of the anchor word in its order.</summary>
    public override int GetIndexOfNextTileToDraw(GameSimulation simulation)
    {
        // What stays in this list after the rack's letters are struck out is still to be dealt.
        // For NOON with N and O on the rack, O and N are left, so O comes next.
        var letters = data.AnchorWord.Select(simulation.LocLanguage.GetLetterByText).ToList();
        foreach (var tile in simulation.GetTileRackForPlayer(0).Tiles)
        {
            // Strikes out one occurrence for each tile, so that double letters are dealt twice.
            var place = letters.FindIndex(letter => letter?.WordIndex == tile.LetterIndex);
            if (place >= 0)
                letters.RemoveAt(place);
            else
                simulation.Assert(false, $"Tile on rack {tile.LetterIndex} was not part of anchor word");
        }
        if (letters.Count == 0)
        {
            simulation.Assert(false, "Rack appears full, why is a tile being drawn?");
            return -1;
        }
        // The anchor word was read with LocLanguage, but the bag is indexed by TileBagLanguage, so
        // the letter is looked up again by its first character.
        var next = letters[0] is { } missing ? simulation.TileBagLanguage.GetLetterByText(missing.Text[0]) : null;
        var index = next is null ? -1 : simulation.RemainingTileBag.FindTileIndexByLetterIndex(next.WordIndex);
        simulation.Assert(index != -1, $"Tile bag does not have expected tile {next?.WordIndex}");
        return index;
    }

    public override bool IsGameOver(GameSimulation simulation) => simulation.RemainingTileCount == 0;

    public override void OnGameOver(GameSimulation simulation, bool thisRuleEndedGame) =>
        simulation.Assert(thisRuleEndedGame, "WordWheelGame ended by some other rule");

    /// <summary>The record names a word and its place; the simulation needs the tiles.</summary>
    public override MoveData ModifyMove(GameSimulation simulation, MoveData move)
    {
        // The new user and text go to a copy, and the move passed in keeps its own.
        var modified = move.Copy();
        if (simulation.Game.Users is [var player, ..])
            modified.UserId = player.HqxId;
        if (move is { FromX: >= 0, Promoted: <= 0 })
            modified.Text = WriteText(simulation, move);
        return modified;
    }

    /// <summary>
    /// Walks the first word square by square and gives null when it takes no tile from the rack.
    /// </summary>
    private static string? WriteText(GameSimulation simulation, MoveData move)
    {
        var text = new StringBuilder();
        // Tiles are taken from a clone, so a letter used twice needs two tiles while the player's
        // rack stays whole.
        var rack = simulation.GetLocalPlayerTileRack().Clone();
        var tileCount = rack.Tiles.Count;
        var coord = new Coord(move.FromX, move.FromY);
        // A word whose FromX equals its ToX runs down, one of a single letter included.
        var step = move.FromX < move.ToX ? Coord.Right : Coord.Down;
        foreach (var character in move.Words is [{ } word, ..] ? word : "")
        {
            // Asked first, because a letter already on the board must not use up a rack tile.
            if (simulation.IsOccupied(coord))
                text.Append("*,");
            else if (simulation.LocLanguage.GetLetterByText(character) is not { } letter)
                simulation.Assert(false, "WordWheel move contains a letter that is not in the language");
            else if (rack.RemoveTileByLetterIndex(letter.WordIndex) is not { } tile)
                simulation.Assert(false, "WordWheel move contains a letter that is not on the rack");
            else
                text.Append(simulation.WriteTileIds([tile]));
            coord += step;
        }
        return rack.Tiles.Count < tileCount ? text.ToString() : null;
    }
}
