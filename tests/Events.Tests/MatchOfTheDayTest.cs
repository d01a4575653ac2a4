using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Store;

namespace Lexaloo.Tests.Events;

public sealed class MatchOfTheDayTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table
            .AddAllBelowFeatures()
            .AddFeaturesBeside<GameUIManager>()
            .AddFeaturesBeside<StoreUIManager>()
            .AddFeaturesBeside<MOTDUIManager>()
    );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Whoever_plays_with_the_player_already_gives_way_to_another_one_as_long_as_there_is_one()
    {
        var match = _app.Get<MOTDManager>();
        var card = _app.Get<MOTDUIManager>().AfterTurnCells.Single();
        // The suggestions of a day come together.
        _ = _app.Get<DiscoverManager>();
        _app.Play();
        _app.Until(() => match is { IsAvailable: true, RewardPackage: not null });
        Begin(new HqxId(1002));
        Assert.True(card.ShouldShow());
        var partners = _app.Get<PracticePartnersManager>();
        _app.Until(() => partners.AreBotsKnown.Value);
        var suggested = new HashSet<UserModel>();
        while (card.ShouldShow())
        {
            Assert.True(suggested.Add(match.User!));
            Begin(match.User!.HqxId);
        }
        Assert.Empty(partners.BotsWithoutActiveGames);
        Assert.True(suggested.Count > 1);
    }

    private void Begin(HqxId opponent) =>
        Assert.NotNull(
            _app.Wait(_app.Get<GamesManager>().CreateStandardGame(opponent, GameCreateType.Discover, GameType.Classic))
        );
}
