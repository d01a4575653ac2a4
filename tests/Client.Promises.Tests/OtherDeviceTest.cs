using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>The game lies open on a second device of the player, and shows there what he does on the first.</summary>
public sealed class OtherDeviceTest : IDisposable
{
    private const string NameFile = "deed";

    private static Deed? _deed;
    private static List<long> _before = [];

    private readonly RecordedLog _expected = new();
    private TestGame? _game;
    private OtherGame? _other;

    private static ModelRoot Root => ModelRoot.Instance!;

    public static TheoryData<string> All =>
        [
            .. from deed in Deeds.All
            where deed.Door is null && deed.Brings.Any(static one => one.Of.Shown is not null)
            where Picked(deed.Name)
            select deed.Name,
        ];

    private static bool Picked(string name) =>
        Environment.GetEnvironmentVariable("DEEDS") is not { } d
        || (
            d.Contains('/')
                ? Deeds.All.Index().Single(x => x.Item.Name == name).Index % int.Parse(d.Split('/')[1])
                    == int.Parse(d.Split('/')[0])
                : d.Split(';').Contains(name)
        );

    public void Dispose()
    {
        _other?.Dispose();
        _game?.Dispose();
        _expected.Dispose();
    }

    /// <summary>Takes half an hour.</summary>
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
        var before = deed.Count(game);
        deed.Tap(game);
        deed.Return?.Invoke(game);
        game.Until(() =>
        {
            deed.Hurry?.Invoke(game);
            return deed.IsDone(game, before);
        });
        game.AwaitAnswers();
        var shown = other.BeginToAsk(static other =>
        {
            var end = other.Clock.GetUtcNow().AddSeconds(20);
            other.Until(() => other.Clock.GetUtcNow() > end || Describe(Count(), _before) == Expected);
            return Describe(Count(), _before) is var now && now == Expected ? "" : $"{now}; not {Expected}";
        });
        game.Until(() => shown.IsCompleted);
        Assert.Equal("", shown.GetAwaiter().GetResult());
    }

    private static string Expected =>
        string.Join(
            ", ",
            _deed!
                .Brings.Where(static one => one.Of.Shown is not null)
                .Select(static one => $"{one.Of.Name} {one.Count}")
        );

    private static List<long> Count() =>
        [.. from one in _deed!.Brings where one.Of.Shown is not null select one.Of.Shown!(Root)];

    private static string Describe(List<long> now, List<long> then) =>
        string.Join(
            ", ",
            _deed!
                .Brings.Where(static one => one.Of.Shown is not null)
                .Zip(now.Zip(then), static (one, counts) => $"{one.Of.Name} {counts.First - counts.Second}")
        );
}
