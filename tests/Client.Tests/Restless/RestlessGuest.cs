using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>Plays by chance, and looks after each step whether the game keeps its promises.</summary>
internal sealed class RestlessGuest : IDisposable
{
    private const int ShownSteps = 40;

    /// <summary>So many steps after a cut, nothing comes of it any more.</summary>
    private const int Recovery = 20;

    /// <summary>So often he gives a sign of life, which "-diagnostics" shows.</summary>
    private const int StepsBetweenSigns = 500;

    /// <summary>How long he looks at what he has done, in seconds.</summary>
    private static readonly float[] Pauses = [0, 0, 0.1f, 0.3f, 0.5f, 0.5f, 1, 1, 2, 5];

    private readonly Queue<string> _steps = new();
    private readonly IPromise[] _promises;
    private readonly Dictionary<IPromise, (string Text, int Step)> _breaches = [];
    private int _step;
    private int _lastCut = -Recovery;

    public RestlessGuest(Outing outing)
    {
        Outing = outing;
        SlowLine.Seed = outing.Seed;
        Game = new TestGame
        {
            Device = outing.Screen,
            GuidesNewPlayers = true,
            FirstCut = _ => Cut,
            CutsLine = () => Cut != Cut.None,
        };
        _promises =
        [
            new NoErrors(this),
            new NoExcuses(this, outing.Language),
            new LaidWords(this),
            new PlayedMoves(this),
            new OneBook(this),
            new PaidOnce(this),
            new OpenRoute(this),
            new GoneForGood(),
        ];
    }

    public Outing Outing { get; }

    public TestGame Game { get; }

    /// <summary>Each step has its own. So what differs by a hair, as machines do, doesn't change all that follows.</summary>
    public Random Chance { get; private set; } = new(0);

    /// <summary>Where his requests get lost now.</summary>
    public Cut Cut { get; set; }

    public bool HasGoodLine => _step - _lastCut >= Recovery;

    /// <summary>None before he has logged in.</summary>
    public ModelRoot? Root =>
        ModelRoot.Instance is { AllManagersInitialized.Value: true } root && root.LoginManager.IsLoggedIn.Value
            ? root
            : null;

    /// <summary>How often he has tapped on what.</summary>
    public Dictionary<string, int> Taps { get; } = [];

    /// <exception cref="InvalidOperationException">Says what is wrong, and how to come there again.</exception>
    public void Go()
    {
        try
        {
            Open();
            for (_step = 1; _step <= Outing.Steps; _step++)
            {
                Chance = Outing.ChanceOf($"{_step}");
                Steps.Next(Chance)(this);
                Game.Stage.Run(Pauses[Chance.Next(Pauses.Length)]);
                if (Cut != Cut.None)
                    _lastCut = _step;
                foreach (var promise in _promises)
                    Look(promise);
                if (_step % StepsBetweenSigns == 0)
                    TestContext.Current.SendDiagnosticMessage($"{_step} steps are done.");
            }
            WayHome.Go(this);
        }
        catch (Exception e)
        {
            var picture = Path.Combine(Path.GetTempPath(), $"{Outing.Seed}-{Outing.Language}-{Outing.Device}.png");
            Game.Stage.Picture(picture);
            var shown = Game.Stage.Describe();
            Game.Stage.TakeErrors();
            throw new InvalidOperationException(
                $"{e.Message}\n\nAgain: {Outing}\nPicture: {picture}\nSteps:\n{string.Join('\n', _steps)}\nShown is:\n{shown}",
                e
            );
        }
    }

    /// <summary>Shown when something is wrong.</summary>
    public void Note(string deed)
    {
        _steps.Enqueue($"{_step} {deed} [{string.Join(", ", FindPlace())}]");
        if (_steps.Count > ShownSteps)
            _steps.Dequeue();
    }

    /// <summary>Once more, it is a restart.</summary>
    public void Open()
    {
        Game.Open(Outing.Locale);
        Touches.AwaitButtons(this);
    }

    public void Dispose() => Game.Dispose();

    /// <returns>The route, and the dialogs over it.</returns>
    private IEnumerable<string?> FindPlace() =>
        Root is { } root
            ?
            [
                root.NavigationManager.CurrentRoute.Value?.RouteName.ToString(),
                .. root.DialogManager.DialogStack.OpenDialogs().Select(static dialog => dialog.Object.Name),
            ]
            : [];

    private void Look(IPromise promise)
    {
        var breach = promise.FindBreach();
        if (breach is null)
            _breaches.Remove(promise);
        else if (_breaches.GetValueOrDefault(promise).Text != breach)
        {
            _breaches[promise] = (breach, _step);
            Note($"breaks {promise.GetType().Name}: {breach}");
        }
        if (breach is not null && _step - Math.Max(_breaches[promise].Step, _lastCut) >= promise.Patience)
            Assert.Fail($"{promise.GetType().Name}: {breach}");
    }
}
