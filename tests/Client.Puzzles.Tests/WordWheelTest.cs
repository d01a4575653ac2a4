using System.Numerics;
using Lexaloo.App;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Newtonsoft.Json;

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
        foreach (var word in _game.OpenWheel())
            _game.Draw(word);
        _game.Until(() => _game.Stage.HasText("Wheel complete!"));
        // What opened now would lie below what comes next.
        Assert.False(_game.Stage.CanTap("Below/Bonus"));
        Assert.Equal(1, Wheel.NumComplete);
        Assert.InRange(Wheel.SecondsUntilUnlock, 1, 24 * 60 * 60);

        while (Wheel.FirstPlayable is { } next)
            foreach (var word in next.Board!.WordObjs)
                Wheel.Play(next, (string)word[0]!);
        _game.Until(() => !ModelRoot.Instance!.Get<Outbox>().HasSomethingToSend);
        _game.Until(() => _game.Stage.Has("WordWheelDialog/Watch"));
        // How to play isn't explained to who has just done it.
        Assert.False(_game.Stage.Has("WordWheelDialog/Body"));
        _game.Tap("Watch");
        _game.Until(() => _game.Stage.HasText("then the next wheels are yours"));
        _game.Clock.Jump(TimeSpan.FromSeconds(10));
        _game.Until(() => _game.Stage.HasText("The next wheels are yours!"));
        _game.Tap("AdScreen/Close");
        _game.Until(() => Wheel.FirstPlayable?.Number == 4);
    }

    [Fact]
    public void The_first_wheel_explains_itself_after_each_miss_until_a_word_is_found_and_then_how_it_goes_on()
    {
        _game.Open();
        _game.Tap("Guest");
        var words = _game.OpenWheel();
        for (var misses = 0; misses < 3; misses++)
        {
            _game.Stage.Tap("WheelTile_01");
            _game.Stage.Run(1);
            Assert.Contains("Draw a line from letter to letter", _game.Stage.Describe());
        }
        _game.Draw(words[0]);
        Assert.True(_game.Stage.HasText("Well done! Now find the other words."));
    }

    [Fact]
    public void A_hand_that_trembles_and_rests_on_its_way_draws_from_the_letter_to_the_one_that_it_means()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.OpenWheel();
        var screen = _game.Stage.Find("WheelTile_01").Above<WordWheelScreenViewModel>()!;
        // So many letters leave the least room between them.
        screen.Rack.Show("ABCDEFG");
        _game.Stage.Run(1);
        var tiles = screen.Rack.Object.Below<WordWheelTileViewModel>().ToArray();
        var (hand, steps) = (new Random(1), 0);
        _game.Stage.DragFrames = 1;
        var wrong = (
            from start in tiles
            from end in tiles
            where start != end
            let drawn = Draw(start, end)
            where drawn != start.Letter + end.Letter
            select $"{start.Letter}{end.Letter}: {drawn}"
        ).ToArray();
        Assert.Empty(wrong);

        string? Draw(WordWheelTileViewModel start, WordWheelTileViewModel end)
        {
            var way = end.Place.LocalPosition - start.Place.LocalPosition;
            _game.Stage.Put(start.Object.Name, finger: 0);
            var at = Vector2.Zero;
            for (var part = 0.04f; part < 1; part += 0.04f)
            {
                var next = new Vector2(way.X, way.Y) * part + new Vector2(hand.Next(-4, 5), hand.Next(-4, 5));
                _game.Stage.Move(next - at, finger: 0);
                at = next;
                if (++steps % 11 == 0)
                    _game.Stage.Run(0.15f);
            }
            var word = screen.WordInProgress;
            _game.Stage.Lift(finger: 0);
            _game.Stage.Run(1);
            return word;
        }
    }

    [Fact]
    public void Esc_takes_back_the_line_that_is_being_drawn()
    {
        _game.Open();
        _game.Tap("Guest");
        var words = _game.OpenWheel();
        _game.Draw(words[0], beforeEnd: _game.Back);
        _game.Draw(words[1]);
        Assert.Equal([words[1]], Wheel.Puzzles[0].Moves!.Select(static move => (string)move!));

        // The first one closes what explains the wheel.
        _game.Back();
        _game.Settle();
        _game.Back();
        _game.Until(() => !_game.Stage.Has("WheelTile_05"));
    }

    [Fact]
    public void Words_drawn_without_a_connection_are_there_on_both_sides_and_the_ninth_wheel_opens_one_box()
    {
        // All nine have come by then.
        _game.Clock.Jump(TimeSpan.FromDays(2));
        _game.Open();
        _game.Tap("Guest");
        var words = _game.OpenWheel();
        _game.Draw(words[0]);
        _game.Draw(words[1]);
        _game.Until(() => !ModelRoot.Instance!.Get<Outbox>().HasSomethingToSend);
        _game.NextCut = static _ => Cut.Offline;
        _game.Until(static () => !ModelRoot.Instance!.IsOnline.Value);
        _game.Draw(words[2]);
        _game.Draw(words[3]);
        Assert.True(ModelRoot.Instance!.Get<Outbox>().HasSomethingToSend);
        _game.Kill(folder => IsWritten(folder, words[3]));

        _game.Open();
        _game.Tap("EventsHomeTab");
        _game.Until(() => Wheel.Puzzles.Count == 9 && !ModelRoot.Instance!.Get<Outbox>().HasSomethingToSend);
        Assert.Equal(words[..4], Wheel.Puzzles[0].Moves!.Select(static move => (string)move!));
        _game.Backend.Do(call =>
            Assert.Equal(JsonConvert.SerializeObject(words[..4]), call.Data.Text($"select moves from word_wheels"))
        );
        // Nobody finds more than a word a second.
        _game.Clock.Jump(TimeSpan.FromMinutes(2));
        foreach (var puzzle in Wheel.Puzzles.SkipLast(1))
        foreach (var word in puzzle.Board!.WordObjs)
            Wheel.Play(puzzle, (string)word[0]!);
        foreach (var word in _game.OpenWheel())
            _game.Draw(word);
        _game.CloseRewards();
        _game.Until(() => _game.Stage.HasText("All wheels complete!"));
        _game.Tap("Close");
        // So does the box on its card.
        _game.Until(() =>
            _game
                .Stage.Describe()
                .Split('\n')
                .Any(static line => line.Contains("WordWheelCard") && line.EndsWith("gold-open"))
        );
        _game.TapText("Word wheel");
        _game.Until(() => _game.Stage.HasText("More wheels"));
        _game.Tap("Close");

        // Three more come for nothing, and nobody waits for them.
        SlowLine.Steady = 0.3;
        _game.Tap("EventsHomeTab");
        _game.GoTo(_game.Clock.GetUtcNow().AddDays(1));
        Assert.True(_game.Stage.CanTap("GamesHomeTab"));
        _game.Until(static () => Wheel.FirstPlayable is not null);
        _game.Until(() => _game.Stage.HasText("0 of 3"));
    }

    [Fact]
    public void A_box_that_was_won_without_a_connection_on_the_last_day_opens_among_the_games_on_the_next()
    {
        // To Friday.
        _game.Clock.Jump(TimeSpan.FromDays(4));
        _game.Open();
        _game.Tap("Guest");
        _game.OpenWheel();
        _game.NextCut = static _ => Cut.Offline;
        _game.Until(static () => !ModelRoot.Instance!.IsOnline.Value);
        while (Wheel.FirstPlayable is { } next)
            foreach (var word in next.Board!.WordObjs)
                Wheel.Play(next, (string)word[0]!);
        _game.Close();
        _game.Clock.Jump(TimeSpan.FromDays(1));

        _game.Open();
        _game.Until(static () => ModelRoot.Instance?.MysteryBoxManager.GetUnclaimedMysteryBoxes().Any() == true);
        _game.Until(static () => ModelRoot.Instance!.PopupEventsTriggersManager.IsStartOver);
        _game.Tap("FriendsHomeTab");
        _game.Tap("GamesHomeTab");
        _game.CloseRewards();
        _game.Until(static () => !ModelRoot.Instance!.MysteryBoxManager.GetUnclaimedMysteryBoxes().Any());
    }

    private static bool IsWritten(string folder, string word) =>
        Directory
            .EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Any(file => File.ReadAllText(file).Contains($"\"{word}\"]"));
}
