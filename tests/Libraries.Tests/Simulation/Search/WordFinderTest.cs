/*
 * Tests the move search against four yardsticks: known positions from a file, the brute force of
 * EveryPlacement, the score of actually playing a move, and lists written by hand. Small tests
 * build a dictionary of a few words and a BoardAndRack, then run WordFinder on them; others search
 * through a GameSimulation. A search reports to a MoveVisitor, and the nested Diary records these
 * calls in order.
 */
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.Simulation.Search;

public class WordFinderTest
{
    private static readonly GameSpec Classic = GameSpecUtils.GenerateClassicDefaultGameSpec();
    /// <summary>
    /// Eleven rows of eleven free squares, separated by slashes.
    /// </summary>
    private static readonly string EmptyBoard = string.Join('/', Enumerable.Repeat(new string('.', 11), 11));
    private static readonly GameSpec FastPlay = GameSpecUtils.GenerateFastPlayDefaultGameSpec();

    [Fact]
    public async Task Known_positions_give_the_known_number_of_moves_and_best_score()
    {
        var dictionary = await LocDictionaryCache.Prefetch(LocaleCode.EN, 0, Dictionaries.Content);
        var finder = new WordFinder(dictionary!, Classic);
        var file = Path.Combine(Repository.Root, "tests/Libraries.Tests/Simulation/Search/positions-en.txt");

        // Disagreement yields null for a position that matches, and OfType drops the nulls. All
        // positions are tried before the check, so a failure lists every mismatch at once.
        var disagreements = KnownPosition
            .ReadAll(file, dictionary!.GetLocLanguage())
            .Select(position => position.Disagreement(finder))
            .OfType<string>()
            .ToList();

        Assert.Empty(disagreements);
    }

    [Theory]
    [MemberData(nameof(Dictionaries.Locales), MemberType = typeof(Dictionaries))]
    public void A_game_offers_exactly_the_moves_that_trying_everything_finds(LocaleCode locale)
    {
        // Few words, so that trying everything ends, but short ones, so that tiles lie close.
        var random = new Random((int)locale);
        // Keeps about one word in sixteen. The generator is seeded with the locale, so a failing
        // case comes back with the same words, bag and moves. ToHashSet fixes the choice; a lazy
        // query would pick other words each time it is read.
        var words = Dictionaries.ShortWords(locale).Where(_ => random.Next(16) == 0).ToHashSet();
        var dictionary = Dictionaries.Of(locale, [.. words]);
        var language = dictionary.GetLocLanguage();
        // One character for each tile of the bag, with a space for a blank. The space becomes a
        // question mark when the rack is made.
        var bag = Enumerable
            .Range(0, language.GetMaxTileBagIndex(SimulationType.FastPlay))
            .Select(id => language.GetLetterByTileBagIndex(id, SimulationType.FastPlay)!.Text[0])
            .ToArray();
        random.Shuffle(bag);

        var finder = new WordFinder(dictionary, FastPlay);
        var position = new BoardAndRack(EmptyBoard, "", language);
        for (var turn = 0; turn < 5; turn++)
        {
            // Every turn takes the next seven tiles, whatever was played before, so the five turns
            // need 35.
            position.Rack = BoardAndRack.RackOf(new string(bag, turn * 7, 7).Replace(' ', '?'), language);

            var moves = position.Find(finder);

            // The search reports each way to use a blank as a move of its own, and these have the
            // same description. EveryPlacement finds such a word once, hence Distinct.
            Assert.Equal(
                new EveryPlacement(FastPlay, position, words).Find().Order(),
                moves.Select(EveryPlacement.Describe).Distinct().Order()
            );
            // Laying a random move gives the next turn a fuller board to search. If there was no
            // move, the next rack is tried on the same board.
            if (moves.Count > 0)
                foreach (var tile in moves[random.Next(moves.Count)].TileMoves)
                    position.Board.SetTile(tile);
        }
    }

    [Fact]
    public async Task A_found_move_scores_what_playing_it_scores()
    {
        // The result is not used; the call fills the cache before the simulation searches for
        // words.
        await LocDictionaryCache.Prefetch(LocaleCode.EN, 0, Dictionaries.Content);
        var simulation = GameSimulation.Create(Table.NewRecord());
        simulation.Init();
        simulation.StepToLastMove();
        for (var turn = 0; turn < 10; turn++)
        {
            var moves = new AllMovesCollector();
            simulation.GetAllPossibleMoves(moves, simulation.UserWhoseTurnItIs);

            // Of two ways to use a blank, both have the score of the first.
            foreach (var move in moves.Moves.Where(move => !move.TileMoves.Any(tile => tile.Tile.IsBlankTile)))
            {
                var played = new GameSimulation.NormalMove(move.TileMoves);
                // A dry run leaves the position as it was, so all found moves can be checked
                // against the same board.
                Assert.True(played.Compute(simulation, dryRun: true));
                Assert.Equal(move.Score, played.MoveScore);
            }
            // Goes on with the first move found, so every one of the ten turns needs at least one.
            new GameSimulation.NormalMove(moves.Moves[0].TileMoves).Apply(simulation);
        }
    }

    [Fact]
    public void Moves_come_across_then_down_each_followed_by_its_other_ways_to_use_the_blank()
    {
        var diary = new Diary();
        var dictionary = Dictionaries.Of(LocaleCode.EN, "AH", "AHA", "HA");
        var position = new BoardAndRack("...../...../..H../...../.....", "A?", dictionary.GetLocLanguage());
        // Without bonus squares a score is just the sum of the tiles: 4 for the H, 1 for an A and
        // 0 for the blank.
        var spec = new GameSpec(5, 5, new Coord(2, 2), 7, new Dictionary<Coord, BoardBonusTileType>());

        new WordFinder(dictionary, spec).FindAllPossibleMoves(position.Board, position.Rack, diary);

        // The first entry is AH in row 1: 1 + 0 for the word itself, and 1 + 4 for the AH that its
        // A makes downwards with the H on the board, 6 in all. Where one A is enough the real tile
        // is used, so there is no entry with the blank alone.
        Assert.Equal(
            [
                // Row by row, and in a row by the squares that touch the H.
                "across A(2, 1) H?(3, 1) 6",
                "across H?(1, 1) A(2, 1) 6",
                "across A(1, 2) 5",
                "across A(1, 2) A?(3, 2) 5",
                "across A?(1, 2) A(3, 2) 5",
                "across A(3, 2) 5",
                "across A(2, 3) H?(3, 3) 6",
                "across H?(1, 3) A(2, 3) 6",
                // Column by column.
                "down A(1, 2) H?(1, 3) 6",
                "down H?(1, 1) A(1, 2) 6",
                "down A(2, 1) 5",
                "down A(2, 1) A?(2, 3) 5",
                "down A?(2, 1) A(2, 3) 5",
                "down A(2, 3) 5",
                "down A(3, 2) H?(3, 3) 6",
                "down H?(3, 1) A(3, 2) 6",
            ],
            diary.Moves
        );
    }

    [Theory]
    [InlineData(LocaleCode.EN, "AH")]
    [InlineData(LocaleCode.DE, "HA")]
    public void A_shorter_word_list_is_searched_in_languages_that_have_some(LocaleCode locale, string found)
    {
        var language = Dictionaries.Language(locale);
        var subset = new LocDictionary(Dictionaries.Graph(language, "AH"), Alphabet.Of(language), language, subset: 1);
        // The simulation's own list has only HA and the shorter one only AH, so the word found
        // tells which list was searched. German ignores the shorter list.
        var simulation = new Table(Table.Dealt("AH", language: locale).Record, "HA").Simulation;
        var moves = new AllMovesCollector();

        simulation.GetAllPossibleMoves(moves, player: 0, subset);

        Assert.Equal([found], moves.Moves.Select(move => move.LocalizedWord).Distinct());
    }

    [Fact]
    public void A_visitor_can_end_the_search()
    {
        var dictionary = Dictionaries.Of(LocaleCode.EN, "AH", "AHA", "HA");
        var position = new BoardAndRack(EmptyBoard, "AHA", dictionary.GetLocLanguage());
        var diary = new Diary(interruptAfter: 3);

        new WordFinder(dictionary, FastPlay).FindAllPossibleMoves(position.Board, position.Rack, diary);

        // The search stops right at the third move and still reports its end to the visitor.
        Assert.Equal((3, true), (diary.Moves.Count, diary.IsOver));
    }

    [Fact]
    public void Boosts_count_except_those_that_last_a_few_turns()
    {
        var dictionary = Dictionaries.Of(LocaleCode.EN, "AH");
        var position = new BoardAndRack(EmptyBoard, "AH", dictionary.GetLocLanguage());
        position.Rack.Tiles[0].AddScoreBoost(10);
        position.Rack.Tiles[1].AddLimitedScoreBoost(100);

        var moves = position.Find(new WordFinder(dictionary, FastPlay));

        // The A counts 1 + 10 and the H its plain 4; the 100 points of the limited boost are left
        // out.
        Assert.All(moves, move => Assert.Equal(1 + 10 + 4, move.Score));
    }

    /// <summary>
    /// Writes down moves in the order of the calls, with a question mark after a blank. It asks for
    /// an end once interruptAfter moves have come; the default is too high to be reached here.
    /// </summary>
    private sealed class Diary(int interruptAfter = int.MaxValue) : MoveVisitor
    {
        public List<string> Moves { get; } = [];
        public bool IsOver { get; private set; }

        public override void OnMoveFound(PossibleMove move) =>
            Moves.Add(
                $"{(move.Down ? "down" : "across")} "
                    + string.Join(
                        ' ',
                        move.TileMoves.Select(tile =>
                            $"{(char)tile.Tile.LetterIndex}{(tile.Tile.IsBlankTile ? "?" : "")}{tile.Coord}"
                        )
                    )
                    + $" {move.Score}"
            );

        public override void OnAllMovesFound() => IsOver = true;

        public override bool InterruptRequested() => Moves.Count >= interruptAfter;
    }
}
