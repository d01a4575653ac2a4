using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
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

    [Fact]
    public void Whoever_was_met_by_a_partner_on_his_return_is_suggested_somebody_else_the_next_day()
    {
        var match = _app.Get<MOTDManager>();
        _ = _app.Get<DiscoverManager>();
        _app.Play();
        _app.Until(() => match.IsAvailable && _app.Get<PracticePartnersManager>().AreBotsKnown.Value);
        match.UpdateMOTDToPracticePartner();
        Assert.True(match.UsingPracticePartnerAsMOTD);
        _app.Skip(TimeSpan.FromDays(1));
        GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
        _app.Until(() => !match.ShouldRequestNewMOTD);
        Assert.False(match.UsingPracticePartnerAsMOTD);
    }

    private void Begin(HqxId opponent) =>
        Assert.NotNull(
            _app.Wait(_app.Get<GamesManager>().CreateStandardGame(opponent, GameCreateType.Discover, GameType.Classic))
        );
}
