/*
 * Checks which celebration a move earns, by playing moves on a Table and giving its simulation to
 * CelebratoryMomentsManager through Find. The words are dealt and placed so that just one
 * condition is met, or none. Most of what decides lies in the simulation; only the test about the
 * first move also prepares a user, his statistics and a game in the app.
 */
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Tests.Simulation;

namespace Lexaloo.Tests.Board;

public sealed class CelebratoryMomentsTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<GameboardViewModel>()
    );

    public void Dispose() => _app.Dispose();

    [Theory]
    [InlineData("EAR", null)]
    [InlineData("QUIZ", CelebrationType.Point20)]
    [InlineData("QUIZEAR", CelebrationType.Tiles7)]
    public void The_first_word_earns(string word, CelebrationType? celebration)
    {
        var table = Table.Dealt("QUIZEAR");
        table.Play(word, 7, 7);
        Assert.Equal(celebration, Find(table));
    }

    [Fact]
    public void Who_begins_with_a_pass_has_played_no_first_word()
    {
        var games = _app.Get<GamesManager>();
        var player = _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
        // EAR earns nothing in the test above, which lacks these steps. With empty statistics and
        // a game in which the player has moved, the same word counts as his first.
        _app.Get<PlayerStatsManager>().GetOrAddStatsModel(player).Stats = new();
        var game = _app.Wait(games.CreateStandardGame(new(1002), GameCreateType.Discover, GameType.Classic))!;
        game.AddMove(new() { Id = 1, UserId = player });
        var passed = Table.Dealt("QUIZEAR");
        new GameSimulation.PassMove().Apply(passed.Simulation);
        Assert.Null(Find(passed));
        var played = Table.Dealt("QUIZEAR");
        played.Play("EAR", 7, 7);
        Assert.Equal(CelebrationType.FirstMove, Find(played));
    }

    // Below a word of four letters down to the star.
    [Theory]
    [InlineData("AAAA", 8, 4, true, CelebrationType.WordCombo)]
    [InlineData("AAAAA", 3, 3, false, CelebrationType.BonusCombo)]
    [InlineData("A", 7, 3, false, null)]
    public void Combinations_earn_what_single_words_do_not(
        string word,
        int x,
        int y,
        bool down,
        CelebrationType? celebration
    )
    {
        // The first seven letters go to the player who begins, the others to his opponent. EEEE
        // fills (7,4) to (7,7). AAAA beside it in column 8 makes a pair in four rows, AAAAA from
        // (3,3) to (7,3) puts its last letter on top of the column, and a single A there only
        // lengthens it.
        var table = Table.Dealt("EEEEEEE" + "AAAAAAA");
        table.Play("EEEE", 7, 4, down: true);
        table.Play(word, x, y, down);
        Assert.Equal(celebration, Find(table));
    }

    [Fact]
    public void The_lead_counts_only_when_the_game_is_on_its_way()
    {
        var table = Table.Dealt("EEEEEEE" + "AAAAAAA");
        var found = new List<CelebrationType?>();
        // The first player needs two letters here and five below, just the seven he was dealt.
        table.Play("EE", 7, 7);
        // Each adds a letter to the word, and leads.
        for (var x = 9; x < 15; x++)
            Add(x);
        for (var x = 6; x > 2; x--)
            Add(x);
        // Ten moves follow, at x = 9 to 14 and then 6 to 3. The first eight earn nothing although
        // the lead changes, and the tenth is celebrated; the ninth is left open.
        Assert.All(found[..8], Assert.Null);
        Assert.Equal(CelebrationType.LeadChange, found[^1]);

        void Add(int x)
        {
            table.Play(table.Simulation.UserWhoseTurnItIs == 0 ? "E" : "A", x, 7);
            found.Add(Find(table));
        }
    }

    private CelebrationType? Find(Table table) =>
        _app.Get<CelebratoryMomentsManager>().FindCelebration(table.Simulation)?.CelebrationType;
}
