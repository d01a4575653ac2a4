/*
 * Does a deed in one game and checks that a second game of the same player comes to show the same
 * change. Shows prepares the deed in the first game, saves, lets an OtherGame take the player
 * over, and taps only after that one has counted what it shows. The callbacks given to the other
 * game are static and capture nothing, so the deed's name reaches it through a file, and the deed
 * and the first counts stay there in static fields between the two callbacks.
 */
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>The game lies open on a second device of the player, and shows there what he does on the first.</summary>
public sealed class OtherDeviceTest : IDisposable
{
    private const string NameFile = "deed";

    /// <summary>In the other game alone.</summary>
    private static Deed? _deed;
    /// <summary>
    /// Counts from before the tap, in the order of Brought, so that Zip pairs each with its later
    /// count.
    /// </summary>
    private static List<long> _before = [];

    private readonly RecordedLog _expected = new();
    private TestGame? _game;
    private OtherGame? _other;

    /// <summary>What passes before the other device is open, comes there by itself, or is a guest's, who has one device.</summary>
    private static readonly string[] Elsewhere =
    [
        "a goal's keys",
        "a streak's keys",
        "a film's prize",
        "what is left in a season",
        "a box of the standings",
        "somebody whom another member lets in too",
        "an address",
        // As the frames go here, he is quicker than the clock.
        "the last letter of a crossword",
        "a crossword for the club",
    ];

    /// <summary>
    /// A deed needs at least one belonging with a Shown count, for nothing else can be compared on
    /// the second device.
    /// </summary>
    public static TheoryData<string> All =>
        [
            .. from deed in Deeds.All
            where
                deed.Door is null
                && !Elsewhere.Contains(deed.Name)
                && deed.Brings.Any(static one => one.Of.Shown is not null)
            select deed.Name,
        ];

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose()
    {
        _other?.Dispose();
        _game?.Dispose();
        _expected.Dispose();
    }

    [Theory]
    [InlineData("pieces of a tile style")]
    [InlineData("a language")]
    public void What_he_does_on_one_shows_on_the_other(string name) => Shows(name);

    /// <summary>Takes a quarter of an hour.</summary>
    [Theory(Explicit = true)]
    [MemberData(nameof(All))]
    public void It_shows_there_whatever_it_is(string name) => Shows(name);

    private void Shows(string name)
    {
        var deed = Deeds.Find(name);
        var game = _game = new TestGame(null, deed.Content, deed.Time, isAlone: false);
        deed.Begin(game);
        game.Settle();
        game.AwaitAnswers();
        var stored = LocalStorageService.Instance.SaveNow();
        // The save has to be finished before the other game is made from this one and takes the
        // player.
        game.UntilStill(() => stored.IsCompleted);
        var other = _other = new OtherGame(game);
        other.TakePlayer();
        File.WriteAllText(Path.Combine(other.Ask(static other => other.Folder), NameFile), name);
        other.Play(static other =>
        {
            _deed = Deeds.Find(File.ReadAllText(Path.Combine(other.Folder, NameFile)));
            other.Open();
            other.Until(static () =>
                ModelRoot.Instance is { AllManagersInitialized.Value: true } root
                && root.HubletHelper.IsConnectedAndLogin.Value
            );
            other.Settle();
            other.AwaitAnswers();
            _before = Count();
        });
        // Both came from one folder, and the back end would take them for one device.
        game.Backend.Do(static call => call.Data.Run($"update tokens set install = install + 1")).Finish();
        // Counted only now, when the other game has its own first counts, so the tap falls after
        // both.
        var before = deed.Count(game);
        deed.Tap(game);
        deed.Return?.Invoke(game);
        game.Until(() =>
        {
            deed.Hurry?.Invoke(game);
            return deed.IsDone(game, before);
        });
        // Begun without waiting for the answer, so that both games run on side by side while the
        // change travels from one to the other.
        var shown = other.BeginToAsk(static other =>
        {
            // The other game has twenty seconds of its own clock. If they run out, the counts go
            // back as they are and the assertion shows them beside the expected ones.
            var end = other.Clock.GetUtcNow().AddSeconds(20);
            other.Until(() => other.Clock.GetUtcNow() > end || Describe(Count().Zip(_before, Subtract)) == Expected);
            return $"{Describe(Count().Zip(_before, Subtract))}; expected: {Expected}";
        });
        game.Until(() => shown.IsCompleted);
        // The answer is one text, because the expected counts too are worked out in the other
        // game, where _deed is set.
        var (now, expected) = shown.GetAwaiter().GetResult().Split("; expected: ") is [var one, var two]
            ? (one, two)
            : ("", "");
        Assert.Equal(expected, now);
    }

    private static IEnumerable<(Belonging Of, long Count)> Brought =>
        _deed!.Brings.Where(static one => one.Of.Shown is not null);

    private static string Expected => Describe(Brought.Select(static one => one.Count));

    private static List<long> Count() => [.. Brought.Select(static one => one.Of.Shown!(Root))];

    private static long Subtract(long now, long then) => now - then;

    /// <summary>
    /// A sign is always written unless the count is zero: 1 gives "+1", -10 gives "-10" and 0 gives
    /// "0". The counts must come in the order of Brought, which lends them their names.
    /// </summary>
    private static string Describe(IEnumerable<long> counts) =>
        string.Join(", ", Brought.Zip(counts, static (one, count) => $"{one.Of.Name} {count:+0;-0;0}"));
}
