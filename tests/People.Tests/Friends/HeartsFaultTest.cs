using Brisko.Core.Util;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.People;

namespace Lexaloo.Tests.Friends;

/// <summary>One player gives hearts on two devices, over a bad line, and programs are killed again and again.</summary>
public sealed class HeartsFaultTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly Random _chance = new(7);
    private readonly FaultyDevices _devices = new(
        static table => table.AddAllBelowFeatures().AddFriends(),
        seed: 4,
        static app =>
        {
            var (hearts, users) = (app.Get<FavoriteFriendsManager>(), app.Get<UserManager>());
            app.Play();
            app.Until(() => users.HasCurrentUser.Value);
            app.Wait(hearts.FetchFavorites());
        }
    );

    public HeartsFaultTest()
    {
        _devices.Play();
        _devices.AddDeviceOfPlayer();
    }

    private TestApp App => _devices.App;

    private FavoriteFriendsManager Hearts => App.Get<FavoriteFriendsManager>();

    public void Dispose()
    {
        _devices.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void All_name_the_same_players_at_the_end() => Play(steps: 60);

    /// <summary>Takes a minute.</summary>
    [Fact(Explicit = true)]
    public void They_still_do_after_1000_taps() => Play(steps: 5000);

    private void Play(int steps)
    {
        for (var step = 0; step < steps; step++)
        {
            var friend = App.Get<UserManager>().GetOrAddUser(new HqxId(1001 + _chance.Next(8)));
            friend.BriskoAccountId = new Pid(friend.HqxId.Value + 1_999_000);
            Hearts.AddOrRemovePendingFriend(friend, null);
            App.Run(seconds: 8 * _chance.NextDouble());
            if (_chance.Next(6) == 0)
                App.IsOnline.Value = !App.IsOnline.Value;
            if (_chance.Next(12) == 0)
                _devices.Backend.Kill();
            if (_chance.Next(12) == 0)
                _devices.KillApp();
            if (_chance.Next(12) == 0)
                _devices.Switch();
        }
        Assert.NotEqual(0, _devices.Line.Faults);
        _devices.Line.Badness = 0;
        for (var device = 0; device < 2; device++)
        {
            Settle();
            _devices.Switch();
        }
        List<Pid> kept = [];
        _devices.Backend.Do(call =>
            kept = call.Data.All($"select friend from favorites order by place", static row => new Pid(
                row.GetInt64(0) + 1_999_000
            ))
        );
        Assert.NotEmpty(kept);
        for (var device = 0; device < 2; device++)
        {
            Assert.Equal(kept, Hearts.FavoriteFriendsVrids);
            _devices.Switch();
        }
    }

    private void Settle() =>
        App.Until(() =>
        {
            App.IsOnline.Value = false;
            App.IsOnline.Value = true;
            App.Run(seconds: 1);
            return !Hearts.HasSomethingToSend;
        });
}
