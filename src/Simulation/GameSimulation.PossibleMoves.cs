using Lexaloo.Simulation.Record;
using Lexaloo.Simulation.Rules;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation;

public sealed partial class GameSimulation
{
    /// <summary>
    /// Hands the visitor every move that the player's rack allows. It only reads, but the record too: on another thread
    /// it wants a game that was opened from a <see cref="GameSnapshot"/>.
    /// </summary>
    /// <param name="dictionaryOverride">A shorter word list, used when the game's language has it.</param>
    public void GetAllPossibleMoves(MoveVisitor moveCollector, int player, LocDictionary? dictionaryOverride = null)
    {
        var dictionary =
            dictionaryOverride != null
            && LocDictionary.IsSubsetSupported(LocLanguage.LanguageCode, dictionaryOverride.GetSubset())
                ? dictionaryOverride
                : LocDictionary;
        var language = dictionary.GetLocLanguage();
        Assert(
            language.LanguageCode == LocLanguage.LanguageCode,
            "WordFinder object unexpectedly used with more than one play-language.\n"
        );

        var rules = RelevantRules(SimulationRuleFeature.MoveFilter);
        var filter = new SimulationMoveFilter(rules);
        var finder = new WordFinder(
            dictionary,
            GameSpec,
            rules.Count == 0
                ? null
                : move => filter.IsPossibleMove(this, move, language) == PossibleMoveFilter.Result.Valid
        );
        finder.FindAllPossibleMoves(BoardState, GetTileRackForPlayer(player), moveCollector);
    }
}
