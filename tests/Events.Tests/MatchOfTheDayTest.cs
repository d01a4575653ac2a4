/*
 * Checks whom the match of the day suggests and when somebody else takes his place: after a game
 * with him, on the next day, when he can't be reached and when he is muted. Each test fetches the
 * managers, starts the game and waits for a first match, then changes something and looks at the
 * match again. Begin makes a real game with an opponent and waits until it is there.
 */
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
    public void Nobody_is_suggested_after_a_turn_who_plays_with_the_player_already()
    {
        var match = _app.Get<MOTDManager>();
        var card = _app.Get<MOTDUIManager>().AfterTurnCells.Single();
        // The suggestions of a day come together.
        _ = _app.Get<DiscoverManager>();
        _app.Play();
        _app.Until(() => match is { IsAvailable: true, RewardPackage: not null });
        Begin(new HqxId(1002));
        Assert.True(card.ShouldShow());
        // Kept here, as match.User is somebody else by the end.
        var met = match.User!;
        // What the game has merely suggested is none yet.
        _app.Get<GamesManager>().CreateLocalGame(met, GameCreateType.AutostartFriends, GameType.Classic);
        Assert.True(match.IsAvailable);
        Begin(met.HqxId);
        // Somebody else takes his place.
        _app.Until(card.ShouldShow);
        Assert.NotEqual(met, match.User);
    }

    [Fact]
    public void Whoever_was_met_by_a_partner_on_his_return_is_suggested_somebody_else_the_next_day()
    {
        var match = _app.Get<MOTDManager>();
        _ = _app.Get<DiscoverManager>();
        _app.Play();
        _app.Until(() => match.IsAvailable && _app.Get<PracticePartnersManager>().AreBotsKnown.Value);
        match.UpdateMOTDToPracticePartner();
        var partner = match.User;
        _app.Skip(TimeSpan.FromDays(1));
        GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
        // Waits until no new match is due, since before that User may still be the partner.
        _app.Until(() => !match.ShouldRequestNewMOTD);
        Assert.NotEqual(partner, match.User);
    }

    [Fact]
    public void Somebody_else_is_asked_for_once_in_the_place_of_each_who_cant_be_reached()
    {
        var match = _app.Get<MOTDManager>();
        _ = _app.Get<DiscoverManager>();
        _app.Play();
        _app.Until(() => match.IsAvailable);
        var asked = 0;
        // The server names 1002 and 1003 in turn. Both are marked below, so each new suggestion is
        // out of reach as well.
        _app.Answers.Answer("post_users_discover_candidates", _ => (200, Suggest(1002 + asked++ % 2)));
        foreach (var id in (HqxId[])[match.User!.HqxId, new(1002), new(1003)])
            _app.Get<UserManager>().MarkOutOfReach(id);
        for (var change = 0; change < 9; change++)
        {
            GameEventBus.Instance.Dispatch(new GamesUpdatedEvent());
            _app.Run(1);
        }
        // Nine updates, three requests: one in the place of the first match, one for 1002 and one
        // for 1003. When 1002 comes again, he has been replaced once already and nobody else is
        // asked for.
        Assert.Equal(3, asked);

        // Replace heeds case, so the lower-case id keys stay and the two capital IDs become the
        // number.
        static string Suggest(int id) =>
            """{"match_of_the_day": {"user": {"id": ID, "brisko_account_id": ID}}}""".Replace("ID", $"{id}");
    }

    [Fact]
    public void Who_is_muted_is_neither_the_match_nor_a_reason_to_play_with_him()
    {
        var (match, users) = (_app.Get<MOTDManager>(), _app.Get<UserManager>());
        _ = _app.Get<DiscoverManager>();
        var page = _app.Get<MOTDUIManager>();
        _app.Play();
        _app.Until(() => match.IsAvailable);
        var (first, friend) = (match.User!, users.GetOrAddUser(new HqxId(4711)));
        (friend.Name, friend.BriskoAccountId) = ("Bert", new(4711));
        // This gives Explain a reason to name Bert. The check before the muting proves it, so that
        // his absence afterwards is due to the muting.
        first.MutualOpponentIds = [friend.HqxId];
        Assert.Contains("Bert", page.Explain(first), StringComparison.Ordinal);
        Mute(friend);
        Assert.DoesNotContain("Bert", page.Explain(first), StringComparison.Ordinal);
        Mute(first);
        _app.Until(() => match.IsAvailable && match.User != first);

        // Muting goes by the account id, which is why the friend is given one above.
        void Mute(UserModel user) => _app.Wait(_app.Get<ConversationManager>().MuteConversation(user.BriskoAccountId));
    }

    private void Begin(HqxId opponent) =>
        Assert.NotNull(
            _app.Wait(_app.Get<GamesManager>().CreateStandardGame(opponent, GameCreateType.Discover, GameType.Classic))
        );
}
