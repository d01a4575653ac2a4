using System.Numerics;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Somebody touches whatever there is, while the window changes and the line breaks.</summary>
public sealed class UnrulyGuestTest : IDisposable
{
    private const int Steps = 9000;

    private readonly TestGame _game = new() { Device = Device.Window1280 };
    private Random _chance = new(0);

    /// <summary>Each takes a minute or two.</summary>
    [Theory(Explicit = true)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Nothing_fails_or_hangs(int seed)
    {
        _chance = new Random(seed);
        _game.GuidesNewPlayers = seed % 2 == 0;
        _game.Open();
        _game.Until(() => ModelRoot.Instance is not null);
        for (var step = 0; step < Steps; step++)
        {
            // Shown only if the test fails.
            TestContext.Current.TestOutputHelper?.WriteLine(Do(WaitForThings()));
            Frames(_chance.Next(3) == 0 ? 3 : _chance.Next(10, 70));
            Assert.Empty(_game.Stage.TakeErrors());
        }
    }

    public void Dispose() => _game.Dispose();

    private void Frames(int count)
    {
        for (; count > 0; count--)
        {
            _game.Stage.Frame();
            // The back end answers meanwhile.
            Thread.Yield();
        }
    }

    private List<SceneObject> WaitForThings()
    {
        List<SceneObject> things = [];
        _game.Until(() =>
        {
            things = FindThings();
            if (things.Count > 0)
                return true;
            // Nobody gets past that otherwise.
            ModelRoot.Instance?.IsOnline.Value = true;
            return false;
        });
        return things;
    }

    private List<SceneObject> FindThings() =>
        [
            .. _game
                .Stage.Stage.Roots.ToArray()
                .SelectMany(static root => root.Below<Component>())
                .Where(static part => part is { Enabled: true } and (IPointerClick or IPointerDown))
                .Select(static part => part.Object)
                .Distinct()
                .Where(item => StageTouch.WhatCovers(_game.Stage.Stage, item) is null),
        ];

    private string Do(List<SceneObject> things)
    {
        var one = things[_chance.Next(things.Count)];
        switch (_chance.Next(20))
        {
            case 0:
                _game.Back();
                return "back";
            case 1:
                _game.Stage.Type(_chance.Next(2) == 0 ? "ann@example.org" : "<b>👩‍👩‍👧");
                return "type";
            case 2:
                Touch(one, by: new Vector2(_chance.Next(-300, 300), _chance.Next(-300, 300)));
                return $"drag {one.Path}";
            case 3:
                var other = things[_chance.Next(things.Count)];
                Touch(one, frames: 0);
                Touch(other, frames: 0);
                return $"tap {one.Path} and {other.Path} at once";
            case 4 when _chance.Next(4) == 0:
                Display.SetSize(_chance.Next(300, 1200), _chance.Next(500, 1100), fullScreen: false);
                return "resize";
            case 5 when _chance.Next(4) == 0:
                _game.Stage.Stage.Notices.Pause(true);
                _game.Stage.Stage.Notices.Pause(false);
                return "pause";
            case 6 when ModelRoot.Instance?.IsOnline is { } isOnline:
                isOnline.Value = !isOnline.Value;
                return $"online {isOnline.Value}";
            default:
                Touch(one);
                return $"tap {one.Path}";
        }
    }

    private void Touch(SceneObject item, Vector2 by = default, int frames = 1)
    {
        var pointers = _game.Stage.Stage.Pointers;
        var point = StageTouch.CenterOf(item);
        pointers.Add(new(PointerAction.Press, point));
        Frames(frames);
        pointers.Add(new(PointerAction.Move, point + by));
        Frames(frames);
        pointers.Add(new(PointerAction.Release, point + by));
        Frames(frames);
    }
}
