using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>Somebody takes another name, or deletes his account, while he is before the player's eyes.</summary>
public sealed class OtherNameTest : IDisposable
{
    private readonly TestGame _game = new();
    private HqxId _ben;

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("Friends")]
    [InlineData("Talk")]
    [InlineData("Board")]
    [InlineData("Result")]
    public void It_shows_wherever_he_stands(string place)
    {
        GoTo(place);
        _game.Until(() => _game.Stage.HasText("Ben"));
        Change(call => call.Data.Run($"update players set name = 'Benedict' where id = {_ben.Value}"));
        // On a slow line an older answer may come last.
        _game.Until(() =>
            _game.Stage.HasText("Benedict") && !_game.Stage.Describe().Contains("\"Ben\"", StringComparison.Ordinal)
        );
    }

    [Fact]
    public void To_who_is_gone_nobody_writes_any_more()
    {
        GoTo("Talk");
        _game.Tap("CommunityGuidelines/Main");
        _game.Until(() => _game.Stage.HasText("Write to Ben"));
        Change(call => call.Forget(_ben));
        _game.Until(() => _game.Stage.Text("Bar/Name") == "Deleted\u00a0player");
        _game.Settle();
        Assert.Equal("", _game.Stage.Text("Bar/Presence"));
        Assert.False(_game.Stage.Has("Writing"));
    }

    private void GoTo(string place)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Chat);
        _ben = _game.NewPlayer("Ben");
        var id = _game.BeginGameOf(_ben, turns: 4);
        if (place == "Result")
            _game
                .Backend.Do(call =>
                    call.Feature<GameBook>().GiveUp(call, call.Feature<GameStore>().Find(call, id)!, _ben)
                )
                .Finish();
        Fetch();
        if (place == "Friends")
        {
            _game.Tap("FriendsHomeTab");
            return;
        }
        _game.TapText("Ben");
        if (place == "Talk")
        {
            _game.Until(() => _game.Stage.Has("Rack"));
            _ = Root.DeepLinkManager.HandleLink($"?lx_action=chat&lx_game_id={id}");
            _game.Until(() => _game.Stage.Has("ChatScreen"));
        }
    }

    private void Change(Action<Call> change)
    {
        _game.Backend.Do(change).Finish();
        // So long the game asks nobody anew.
        var known = Root.ConfigManager.CurrentConfiguration.CachedUserResponseTtlSeconds;
        _game.GoTo(_game.Clock.GetUtcNow().AddSeconds(known));
        Fetch();
    }

    private static void Fetch() => Root.GamesManager.FetchGames(GamePollSubType.Debug, forceRefresh: true);
}
