using System.Numerics;
using Lexaloo.App;
using Lexaloo.Events;

namespace Lexaloo.Tests;

public sealed class WordWheelTest : IDisposable
{
    // A Monday, on which the first wheels of the week have come.
    private readonly TestGame _game = new(time: new(2026, 12, 21, 12, 0, 0, TimeSpan.Zero));

    private static WordWheelManager Wheel => ModelRoot.Instance!.WordWheelManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_draws_words_over_the_wheel_until_its_grid_is_full_and_has_the_next_day_s_wheels_for_a_scene()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("EventsHomeTab");
        _game.TapText("Word wheel");
        _game.Tap("Ok");
        _game.Until(() => _game.Stage.Has("WheelTile_06"));
        _game.Stage.Run(1);
        foreach (var word in Wheel.Puzzles[0].Board!.WordObjs)
            Draw((string)word[0]!);
        _game.Until(() => _game.Stage.HasText("Wheel complete!"));
        Assert.Equal(1, Wheel.NumComplete);
        Assert.InRange(Wheel.SecondsUntilUnlock, 1, 24 * 60 * 60);

        while (Wheel.FirstPlayable is { } next)
            foreach (var word in next.Board!.WordObjs)
                Wheel.Play(next, (string)word[0]!);
        _game.Until(() => !Wheel.HasSomethingToSend);
        _game.Tap("Watch");
        _game.TapText("Not now");
        _game.Tap("Watch");
        _game.Until(() => _game.Stage.HasText("Not now"));
        _game.Tap("Watch");
        _game.Until(() => _game.Stage.HasText("then the next wheels are yours"));
        _game.Clock.Jump(TimeSpan.FromSeconds(10));
        _game.Until(() => _game.Stage.HasText("The next wheels are yours!"));
        _game.Tap("AdScreen/Close");
        _game.Until(() => Wheel.FirstPlayable?.Number == 4);
    }

    private void Draw(string word)
    {
        var letters = (string)Wheel.Puzzles[0].Board!.WordObjs[0][0]!;
        var free = Enumerable.Range(1, letters.Length).Select(static i => $"WheelTile_{i:00}").ToList();
        Vector3? at = null;
        foreach (var letter in word)
        {
            var tile = free.Find(name => letters[int.Parse(name[^2..]) - 1] == letter)!;
            free.Remove(tile);
            var place = _game.Stage.Find(tile).Place.LocalPosition;
            if (at is { } from)
                _game.Stage.Move(new Vector2(place.X - from.X, place.Y - from.Y), 0);
            else
                _game.Stage.Put(tile, 0);
            at = place;
        }
        _game.Stage.Lift(0);
        _game.Stage.Run(1);
    }
}
