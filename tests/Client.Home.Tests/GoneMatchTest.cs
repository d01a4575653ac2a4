using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class GoneMatchTest : IDisposable
{
    private readonly TestGame _game = new() { Device = Device.Tablet768 };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Nobody_is_asked_to_play_with_the_match_of_the_day_when_his_account_is_deleted()
    {
        var ben = NewPlayer("Ben");
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("MatchCell") && _game.Stage.Text("MatchCell/Name") == "Ben");
        var player = ModelRoot.Instance!.UserManager.CurrentUserId;
        _game
            .Backend.Do(call =>
            {
                Assert.Null(call.Feature<GameBook>().Open(call, player, ben, new(), out _));
                call.Forget(ben);
            })
            .Finish();
        ModelRoot.Instance!.GamesManager.FetchGames(GamePollSubType.Debug, forceRefresh: true);
        _game.Until(() => !_game.Stage.Has("MatchCell"));
    }

    /// <summary>One with a picture and a word, as all have who are suggested.</summary>
    private HqxId NewPlayer(string name)
    {
        HqxId player = default;
        _game.Backend.Do(call =>
        {
            player = call.Feature<Accounts>().Create(call);
            var profile = new Profile { Image = Portraits.First(call.Chance) };
            var settings = new UserUpdateFields { EnabledLocales = [LocaleCode.EN.WrapStringEnum()] };
            call.Feature<Players>().Add(call, player, name, profile, settings);
            call.Data.Run(
                $"insert into plays values ({player.Value}, 1001, 1, {call.Unix}, 9, {"OX"}, 2, 0, 0, 0, 0, {""})"
            );
        });
        return player;
    }
}
