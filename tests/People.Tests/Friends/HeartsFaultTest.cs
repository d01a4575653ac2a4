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

    /// <summary>Takes a minute.</summary>
    [Fact(Explicit = true)]
    public void They_still_do_after_1000_taps() => Play(steps: 5000);

    private void Play(int steps)
    {
        for (var step = 0; step < steps; step++)
        {
            var friend = App.Get<UserManager>().GetOrAddUser(new HqxId(1001 + Chance.Next(8)));
            friend.BriskoAccountId = new Pid(friend.HqxId.Value + 1_999_000);
            Hearts.AddOrRemovePendingFriend(friend, null);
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
        List<Pid> kept = [];
        Devices.Backend.Do(call =>
            kept = call.Data.All($"select friend from favorites order by place", static row => new Pid(
                row.GetInt64(0) + 1_999_000
            ))
        );
        Assert.NotEmpty(kept);
        for (var device = 0; device < 2; device++)
        {
            Assert.Equal(kept, Hearts.FavoriteFriendsVrids);
            Devices.Switch();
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
