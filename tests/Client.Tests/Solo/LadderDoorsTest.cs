using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>Players are led to the ladder from where they are.</summary>
public sealed class LadderDoorsTest : IDisposable
{
    // A Tuesday with a ladder.
    private readonly TestGame _game = new(time: new DateTimeOffset(2026, 3, 17, 12, 0, 0, TimeSpan.Zero));

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_popup_tells_players_with_some_practice_of_the_ladder()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        var player = Root.UserManager.CurrentUserId.Value;
        _game.Backend.Do(call =>
        {
            for (var move = 0; move < 20; move++)
                call.Data.Run(
                    $"insert into plays values ({player}, 1001, 1, {call.Unix}, 15, 'TEA', 3, 0, 0, 0, 0, '')"
                );
        });
        _game.Open();
        _game.Until(() => ModelRoot.Instance is { AllManagersInitialized.Value: true } && _game.Stage.Has("NewGame"));
        // Other popups would come first.
        ((ProtoDatabase)Root.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupTriggerConfig { Id = "OnEnterGamelist", PopupPriority = ["LegendaryLadderEventStarting"] },
        ]);
        _game.Tap("FriendsHomeTab");
        _game.Tap("GamesHomeTab");
        _game.Until(() => _game.Stage.HasText("7 new opponents wait. How far up do you get?"));
        _game.Tap("Popup/Screen/Panel/Go");
        _game.Until(() => _game.Stage.Has("LadderCell"));
    }
}
