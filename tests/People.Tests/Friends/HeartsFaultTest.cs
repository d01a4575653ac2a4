using Brisko.Core.Util;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.People;

namespace Lexaloo.Tests.Friends;

/// <summary>One player gives hearts on two devices, over a bad line, and programs are killed again and again.</summary>
public sealed class HeartsFaultTest : TwoDevicesTest
{
    public HeartsFaultTest()
        : base(
            seed: 7,
            static table => table.AddAllBelowFeatures().AddFriends(),
            static app =>
            {
                var (hearts, users) = (app.Get<FavoriteFriendsManager>(), app.Get<UserManager>());
                app.Play();
                app.Until(() => users.HasCurrentUser.Value);
                app.Wait(hearts.FetchFavorites());
            }
        ) { }

    private FavoriteFriendsManager Hearts => App.Get<FavoriteFriendsManager>();

    [Fact]
    public void All_name_the_same_players_at_the_end() => Play(steps: 60);

    [Fact]
    public void What_another_device_has_given_since_the_start_stays()
    {
        Devices.Line.Badness = 0;
        Settle();
        var self = App.Get<LoginManager>().HqxId.Value;
        Devices.Backend.Do(call =>
            call.Data.Run($"insert into favorites (player, friend, place) values ({self}, 1001, 1)")
        );
        Give(1002);
        Settle();
        Assert.Equal([1001, 1002], FindKept().Order());
    }

    /// <summary>Takes a minute.</summary>
    [Fact(Explicit = true)]
    public void They_still_do_after_1000_taps() => Play(steps: 5000);

    private void Play(int steps)
    {
        for (var step = 0; step < steps; step++)
        {
            Give(1001 + Chance.Next(8));
            App.Run(seconds: 8 * Chance.NextDouble());
            if (Chance.Next(6) == 0)
                App.IsOnline.Value = !App.IsOnline.Value;
            if (Chance.Next(12) == 0)
                Devices.Backend.Kill();
            if (Chance.Next(12) == 0)
                Devices.KillApp();
            if (Chance.Next(12) == 0)
                Devices.Switch();
        }
        Assert.NotEqual(0, Devices.Line.Faults);
        Devices.Line.Badness = 0;
        for (var device = 0; device < 2; device++)
        {
            Settle();
            Devices.Switch();
        }
        var kept = FindKept().ConvertAll(AccountOf);
        Assert.NotEmpty(kept);
        for (var device = 0; device < 2; device++)
        {
            Assert.Equal(kept, Hearts.FavoriteFriendsVrids);
            Devices.Switch();
        }
    }

    private static Pid AccountOf(long friend) => new(friend + 1_999_000);

    /// <summary>Gives a heart, or takes it back.</summary>
    private void Give(long friend)
    {
        var user = App.Get<UserManager>().GetOrAddUser(new HqxId(friend));
        user.BriskoAccountId = AccountOf(friend);
        Hearts.AddOrRemovePendingFriend(user, null);
    }

    private List<long> FindKept()
    {
        List<long> kept = [];
        Devices.Backend.Do(call =>
            kept = call.Data.All($"select friend from favorites order by place", static row => row.GetInt64(0))
        );
        return kept;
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
