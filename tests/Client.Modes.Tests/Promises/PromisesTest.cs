/*
 * Runs deeds from Deeds.All against each mishap and checks that the player ends up with what the
 * deed promises, both on his screen and in the backend. Keeps leads a case through: it prepares
 * the deed, counts, lets Tap do the deed amid the mishap, runs the deed's Return and waits for the
 * expected differences. Few runs as a matter of course, All only when asked for.
 */
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>Whatever happens after a tap, the player has what he was shown, and all that he did, bought or won.</summary>
public sealed class PromisesTest : IDisposable
{
    private TestGame? _game;

    private static ModelRoot Root => ModelRoot.Instance!;

    private TestGame Game => _game!;

    /// <summary>One deed, one purchase and one prize.</summary>
    public static TheoryData<string, Mishap> Few => Combine("a word in a game", "crossword help", "a word wheel's box");

    public static TheoryData<string, Mishap> All => Combine([.. Deeds.All.Select(static deed => deed.Name)]);

    public void Dispose() => _game?.Dispose();

    [Theory]
    [MemberData(nameof(Few))]
    public void The_player_has_what_he_did_bought_and_won(string name, Mishap mishap) => Keeps(name, mishap);

    /// <summary>Takes some minutes.</summary>
    [Theory(Explicit = true)]
    [MemberData(nameof(All))]
    public void He_has_it_whatever_it_is(string name, Mishap mishap) => Keeps(name, mishap);

    /// <summary>
    /// Pairs each name with each mishap: three names and four mishaps make twelve cases.
    /// </summary>
    private static TheoryData<string, Mishap> Combine(params string[] names) =>
        [.. from name in names from mishap in Enum.GetValues<Mishap>() select (name, mishap)];

    /// <summary>
    /// Throws when no deed or more than one has the name, so names must be unique among the deeds.
    /// </summary>
    private static Deed Find(string name) => Deeds.All.Single(deed => deed.Name == name);

    private void Keeps(string name, Mishap mishap)
    {
        var deed = Find(name);
        _game = new TestGame(time: deed.Time);
        deed.Begin(Game);
        Game.Settle();
        // Taken only after the preparation has settled, so that its own late effects aren't
        // counted as the deed's.
        var before = Count(deed);
        Tap(deed, mishap);
        deed.Return?.Invoke(Game);

        var isLate = mishap == Mishap.BackAfterItsTime;
        var all = Describe(deed.Brings.Select(static one => (one.Of, one.Count, one.Count)));
        var nothing = Describe(deed.Brings.Select(static one => (one.Of, 0L, 0L)));
        // Only a return after the deed's Life may lead to nothing. After any other mishap the full
        // change is due.
        var expected = isLate && deed.ComesToNothingLate ? nothing : all;
        // A deed that waits may also have changed nothing yet, as the player can still take it.
        // Half a change, such as coins gone without the climb, never passes.
        bool IsKept() => Read() == expected || deed.Waits && Read() == nothing;
        // Zip pairs the counts by position, which works because Count goes through Brings in the
        // same order both times.
        string Read() => Describe(Count(deed).Zip(before, Subtract));
        (Belonging, long, long) Subtract(
            (Belonging Of, long Shown, long Had) now,
            (Belonging Of, long Shown, long Had) then
        )
        {
            var had = now.Had - then.Had;
            // What is out of sight after its time can't be compared on the screen, so the
            // backend's difference stands in for it.
            return (now.Of, isLate && deed.IsOutOfSightLate ? had : now.Shown - then.Shown, had);
        }
        var end = Game.Clock.GetUtcNow().AddMinutes(2);
        // Ends after two minutes of the game's time even if nothing came, and leaves the verdict
        // to the assertion below.
        Game.Until(() => Game.Clock.GetUtcNow() > end || IsOpen && !Root.Get<Outbox>().HasSomethingToSend && IsKept());
        // Nothing comes twice.
        Game.Stage.Run(20);
        Game.Settle();
        Assert.True(IsKept(), $"{name}, {mishap}: {Read()}; not {expected}");
    }

    private static bool IsOpen => ModelRoot.Instance is { AllManagersInitialized.Value: true };

    private void Tap(Deed deed, Mishap mishap)
    {
        switch (mishap)
        {
            case Mishap.AnswerLost:
                var end = Game.Clock.GetUtcNow().AddSeconds(20);
                // The request gets through and only its answer is lost. For 20 seconds the game
                // can't know that the deed is done, and sending it again mustn't count twice.
                Game.NextCut = address =>
                    Game.Clock.GetUtcNow() < end ? UntilNoticed(address, Cut.BeforeAnswer) : Cut.None;
                deed.Tap(Game);
                AwaitStorage();
                Game.Until(() => Game.Clock.GetUtcNow() >= end);
                break;
            case Mishap.HourWithoutConnection:
                TapWithoutConnection(deed);
                Game.Clock.Jump(TimeSpan.FromHours(1));
                Game.NextCut = static _ => Cut.None;
                break;
            case Mishap.BackAfterItsTime:
                TapWithoutConnection(deed);
                Game.Close();
                // The tap is stored but not sent before he closes the game, so it first reaches
                // the backend when its time is over.
                Game.Clock.Jump(deed.Life);
                Game.Open();
                break;
            case Mishap.ClosedAtOnce:
                deed.Tap(Game);
                Game.Open();
                break;
        }
    }

    private void TapWithoutConnection(Deed deed)
    {
        Game.NextCut = static address => UntilNoticed(address, Cut.BeforeRequest);
        deed.Tap(Game);
        AwaitStorage();
        // Only now does the health check fail too. Had it failed before the tap, the game might
        // not have offered the deed at all.
        Game.NextCut = static _ => Cut.BeforeRequest;
        Game.Stage.Run(2);
        Game.Settle();
    }

    /// <summary>
    /// What must arrive is stored before it goes out. On a busy disk that takes longer than minutes of the game's time.
    /// </summary>
    private void AwaitStorage()
    {
        var stored = LocalStorageService.Instance.SaveNow(nameof(Outbox));
        Game.UntilStill(() => stored.IsCompleted);
    }

    /// <summary>The game asks at times whether it has a connection. Without one it would offer less.</summary>
    private static Cut UntilNoticed(string address, Cut cut) =>
        address.EndsWith("/health", StringComparison.Ordinal) ? Cut.None : cut;

    /// <summary>
    /// Asks backend and screen within the same call. Where a belonging has nothing to show, the
    /// backend's number is used for both, so that half always agrees.
    /// </summary>
    private List<(Belonging Of, long Shown, long Had)> Count(Deed deed)
    {
        var player = Root.UserManager.CurrentUserId;
        var counts = new List<(Belonging, long, long)>();
        Game.Backend.Do(call =>
        {
            foreach (var (of, _) in deed.Brings)
            {
                var had = of.Had(call, player);
                counts.Add((of, of.Shown?.Invoke(Root) ?? had, had));
            }
        });
        return counts;
    }

    /// <summary>
    /// These texts are what is compared, not only what is reported. A loss of 20 coins reads "-20
    /// shown, -20 had", a gain gets a plus, and no change is a plain 0.
    /// </summary>
    private static string Describe(IEnumerable<(Belonging Of, long Shown, long Had)> counts) =>
        string.Join(
            ", ",
            counts.Select(static one => $"{one.Of.Name} {one.Shown:+0;-0;0} shown, {one.Had:+0;-0;0} had")
        );
}
