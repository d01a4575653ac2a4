using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>Members play with each other, and practice partners keep them company.</summary>
public sealed class ClubGamesTest : IDisposable
{
    private readonly TestGame _game = new();

    private static GuildsManager Guilds => ModelRoot.Instance!.GuildsManager;

    private static GamesManager Games => ModelRoot.Instance!.GamesManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_wish_for_a_game_is_taken_up_and_a_member_s_wish_can_be()
    {
        Join();
        _game.Tap("Floating/Ask");
        _game.Until(() => _game.Stage.HasText("You want a game"));
        _game.Until(() => !ModelRoot.Instance!.ConversationManager.HasSomethingToSend);
        Hasten("clubs.take_up_game");
        _game.Until(() => Games.ActiveGames.Any(game => Guilds.IsPlayerInGuild(game.Opponent?.BriskoAccountId)));
        _game.Tap("Floating/Later");
        _game.Until(() => _game.Stage.HasText("You’ve asked already. Ask again in 3 hours."));
        _game.Tap("Alone/Body");

        Hasten("clubs.ask_for_game");
        _game.TapText("Accept");
        _game.Until(() => Games.ActiveGames.Count(game => Guilds.IsPlayerInGuild(game.Opponent?.BriskoAccountId)) == 2);
        _game.Until(() => ModelRoot.Instance!.NavigationManager.IsOnGameboardRoute);
    }

    private void Join()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => ModelRoot.Instance!.FtueFlagManager.FlagDataReady.Value && Guilds.IsMembershipKnown.Value);
        _game.Until(() => _game.Backend.Switchboard.IsOnline(ModelRoot.Instance!.LoginManager.HqxId));
        _game.Until(() => ModelRoot.Instance!.GuildsUIManager.FirstOpenRecommendation is not null);
        var joined = ModelRoot.Instance!.GuildsUIManager.TryJoinFirstOpenRecommendation(JoinSource.Recommended);
        _game.Until(() => joined.IsCompleted && Guilds.HasValidCurrentGuild && Guilds.IsFeatureUnlocked());
        _game.Tap("ClubsHomeTab");
        _game.Tap("ClubWelcome/Ok");
    }

    private void Hasten(string task) => _game.Backend.Do(call => call.Feature<Schedule>().Hasten(call, task)).Finish();
}
