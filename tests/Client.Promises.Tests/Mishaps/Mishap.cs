using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>What happens when a player has just tapped.</summary>
internal abstract class Mishap
{
    /// <summary>What there is time for before an answer comes.</summary>
    public static readonly Mishap[] WhileWaiting =
    [
        new GoneElsewhere(),
        new DoneTheNextThing(),
        new OlderAnswerAfterIt(),
        new OtherDeviceFaster(),
    ];

    public static readonly Mishap[] All =
    [
        new AnswerLost(),
        new TappedAgain(),
        new HourWithoutConnection(),
        new BackAfterItsTime(),
        new ClosedAtOnce(),
        new KilledAtOnce(),
        new StartedWithoutConnection(),
        new LoggedOutAtOnce(),
        .. WhileWaiting,
    ];

    public string Name => GetType().Name;

    /// <summary>The game ends before anybody has heard of the tap.</summary>
    public virtual bool EndsUnheard => false;

    /// <summary>What can be done again is done twice then.</summary>
    public virtual bool MayHappenTwice => false;

    public virtual bool Suits(Deed deed) => true;

    /// <summary>Has the player tap, and ends with a game that is open and has its connection.</summary>
    public abstract void Strike(TestGame game, Deed deed);

    protected static void TapWithoutConnection(TestGame game, Deed deed)
    {
        game.NextCut = static address => UntilNoticed(address, Cut.BeforeRequest);
        deed.Tap(game);
        AwaitStorage(game);
        game.NextCut = static _ => Cut.BeforeRequest;
        game.Stage.Run(2);
        game.Settle();
    }

    /// <summary>
    /// What must arrive is stored before it goes out. On a busy disk that takes longer than minutes of the game's time.
    /// </summary>
    protected static void AwaitStorage(TestGame game)
    {
        var stored = LocalStorageService.Instance.SaveNow(nameof(Outbox));
        game.UntilStill(() => stored.IsCompleted);
    }

    /// <summary>The game asks at times whether it has a connection. Without one it would offer less.</summary>
    protected static Cut UntilNoticed(string address, Cut cut) =>
        address.EndsWith("/health", StringComparison.Ordinal) ? Cut.None : cut;
}
