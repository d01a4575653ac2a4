using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Whatever others do meanwhile, and however wide the window gets, the player stays where he is.</summary>
public sealed class DisturbedTest : IDisposable
{
    private const int Narrow = 460;

    // Whatever is still asked when the game ends is logged.
    private readonly RecordedLog _expected = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    private static string Place =>
        string.Join(
            " over ",
            Root.DialogManager.DialogStack.OpenDialogs()
                .Where(static dialog => !dialog.IsEmbedded)
                .Select(static dialog => dialog.TemplateData!.Id)
                .Append($"{Root.NavigationManager.CurrentRoute.Value!.RouteName}")
        );

    public static TheoryData<string> All => [.. Deeds.Chosen.Select(static deed => deed.Name)];

    public void Dispose() => _expected.Dispose();

    [Theory]
    [InlineData("a word in a game")]
    [InlineData("a message")]
    [InlineData("a favourite")]
    [InlineData("coins for money")]
    [InlineData("an open club")]
    public void He_stays_where_he_is(string name)
    {
        var deed = Deeds.Find(name);
        Assert.Equal(Play(deed, isDisturbed: false), Play(deed, isDisturbed: true));
    }

    /// <summary>Takes some minutes.</summary>
    [Theory(Explicit = true)]
    [MemberData(nameof(All))]
    public void He_stays_where_he_is_whatever_he_does(string name) => He_stays_where_he_is(name);

    private static string Play(Deed deed, bool isDisturbed)
    {
        using var game = deed.MakeGame();
        game.Device = Device.Window1280;
        deed.Begin(game);
        var (ben, zoe) = (game.NewPlayer("Bernadette"), game.NewPlayer("Zoella"));
        var theirs = game.BeginGameOf(ben, turns: 2);
        game.Until(() => Root.GamesManager.GetGame(theirs) is { Moves.Count: 2 });
        game.Settle();
        deed.Tap(game);
        game.Stage.Run(0.5f);
        if (isDisturbed)
        {
            game.BeginGameOf(zoe, turns: 1);
            Display.SetSize(Narrow, Display.Height, fullScreen: false);
            game.Stage.Run(1.5f);
            game.Backend.Do(call =>
                    call.Feature<GameBook>().GiveUp(call, call.Feature<GameStore>().Find(call, theirs)!, ben)
                )
                .Finish();
            Display.SetSize(Device.Window1280.Width, Display.Height, fullScreen: false);
        }
        game.Stage.Run(15);
        game.Settle();
        return Place;
    }
}
