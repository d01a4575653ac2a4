/*
 * Pairs deeds with mishaps and checks that the player ends up with what the deed promises. Keeps
 * begins the deed, counts, lets the mishap strike, brings the player back and waits until the
 * counts have changed as they should. Each belonging is counted as the game shows it and as the
 * back end has it, and both must agree with the deed. A few pairs run by default, and all of them
 * only on request.
 */
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>Whatever happens after a tap, the player has what he was shown, and all that he did, bought or won.</summary>
public sealed class PromisesTest : IDisposable
{
    // Whatever the game can't reach, or asks for a player who has logged out, it logs.
    private readonly RecordedLog _expected = new();
    private TestGame? _game;

    private static ModelRoot Root => ModelRoot.Instance!;

    private TestGame Game => _game!;

    /// <summary>One deed, one purchase and one prize, and one whose answer leaves something else to send.</summary>
    public static TheoryData<string, string> Few =>
        [
            .. Combine(
                ["a word in a game", "crossword help", "a word wheel's box"],
                Mishap.All.Except(Mishap.WhileWaiting)
            ),
            .. Combine(["crossword help"], Mishap.WhileWaiting),
            ("a club that has to be asked", nameof(LoggedOutAtOnce)),
        ];

    public static TheoryData<string, string> All =>
        [.. Combine(Deeds.All.Select(static deed => deed.Name), Mishap.All)];

    public void Dispose()
    {
        _game?.Dispose();
        _expected.Dispose();
    }

    [Theory]
    [MemberData(nameof(Few))]
    public void The_player_has_what_he_did_bought_and_won(string name, string mishap) => Keeps(name, mishap);

    /// <summary>Takes some minutes.</summary>
    [Theory(Explicit = true)]
    [MemberData(nameof(All))]
    public void He_has_it_whatever_it_is(string name, string mishap) => Keeps(name, mishap);

    /// <summary>
    /// Leaves out pairs in which the mishap doesn't suit the deed. Only names are passed on, and
    /// Keeps looks both up again.
    /// </summary>
    private static IEnumerable<(string, string)> Combine(IEnumerable<string> names, IEnumerable<Mishap> mishaps) =>
        from name in names
        from mishap in mishaps
        where mishap.Suits(Deeds.Find(name))
        select (name, mishap.Name);

    private void Keeps(string name, string mishap)
    {
        var deed = Deeds.Find(name);
        _game = deed.MakeGame();
        deed.Begin(Game);
        Game.Settle();
        // Counted after the game has settled, so that late effects of the beginning are not taken
        // for the deed's.
        var before = Count(deed);
        var what = Mishap.All.Single(one => one.Name == mishap);
        what.Strike(Game, deed);
        // The mishap may have closed and opened the game, and Root is read afresh each time, so
        // its managers must be ready before anything asks them.
        Game.Until(static () => IsOpen);
        deed.Return?.Invoke(Game);

        var isLate = mishap == nameof(BackAfterItsTime);
        var all = Describe(deed.Brings.Select(static one => (one.Of, one.Count, one.Count)));
        var nothing = Describe(deed.Brings.Select(static one => (one.Of, 0L, 0L)));
        // Where the time of a deed has run out, it may rightly come to nothing, and then a change
        // would be the failure.
        var expected = isLate && deed.ComesToNothingLate ? nothing : all;
        // && binds before ||: a deed that waits may bring nothing after any mishap, one paid in
        // the store only if the mishap ends unheard.
        var mayBeNothing = deed.Waits || deed.IsPaidInStore && what.EndsUnheard;
        // Three outcomes pass: the expected change, none where that is allowed, or a double one
        // where the mishap permits it. For a count of 1 the back end may then have 1 or 2 more,
        // and the game may show 1 more or as many as the back end has.
        bool IsKept() =>
            Read() == expected || mayBeNothing && Read() == nothing || what.MayHappenTwice && IsDoneTwice();
        // What belongs to a puzzle is shown with that, which may be another one on each device.
        bool IsDoneTwice() =>
            Count(deed)
                .Zip(before, Subtract)
                .Zip(deed.Brings)
                .All(static one =>
                    (one.First.Item3 == one.Second.Count || one.First.Item3 == 2 * one.Second.Count)
                    && (one.First.Item2 == one.Second.Count || one.First.Item2 == one.First.Item3)
                );
        string Read() => Describe(Count(deed).Zip(before, Subtract));
        (Belonging, long, long) Subtract(
            (Belonging Of, long Shown, long Had) now,
            (Belonging Of, long Shown, long Had) then
        )
        {
            // When a late deed is out of sight, the back end's change stands in for the shown one,
            // so only the former is really checked.
            var had = now.Had - then.Had;
            return (now.Of, isLate && deed.IsOutOfSightLate ? had : now.Shown - then.Shown, had);
        }
        // Two minutes on the game's clock. Right counts are not enough while the outbox still
        // holds something, since sending it could change them. When time runs out, the assertion
        // below decides.
        var end = Game.Clock.GetUtcNow().AddMinutes(2);
        Game.Until(() => Game.Clock.GetUtcNow() > end || !Root.Get<Outbox>().HasSomethingToSend && IsKept());
        // Nothing comes twice.
        Game.Stage.Run(20);
        Game.Settle();
        Assert.True(IsKept(), $"{name}, {mishap}: {Read()}; not {expected}");
    }

    private static bool IsOpen => ModelRoot.Instance is { AllManagersInitialized.Value: true };

    /// <summary>
    /// Lists the belongings in the order of deed.Brings, on which the Zip calls rely. One without a
    /// Shown count takes the back end's number for both, so it can't differ there.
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
    /// Signs make the direction plain: ten coins spent read "-10 shown, -10 had" after the name,
    /// and no change reads "0".
    /// </summary>
    private static string Describe(IEnumerable<(Belonging Of, long Shown, long Had)> counts) =>
        string.Join(
            ", ",
            counts.Select(static one => $"{one.Of.Name} {one.Shown:+0;-0;0} shown, {one.Had:+0;-0;0} had")
        );
}
