using System.Numerics;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.Singleton;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>Says in the game's window what keeps it from beginning, such as a full disk.</summary>
internal static class StartTrouble
{
    /// <returns>Whether the player wants to try again.</returns>
    public static bool Show(CommandLine line, Exception error)
    {
        var isTriedAgain = false;
        using (var window = new AppWindow("Lexaloo", 450, 860))
        using (
            var stage = new Stage(
                new StopwatchSource(),
                new Host(window.Device with { IsWindow = true, Locale = line.Locale })
            )
        )
        {
            window.Show(stage, static size => new Area(Vector2.Zero, size));
            Tell(error, () =>
            {
                isTriedAgain = true;
                window.Close();
            });
            window.Run();
        }
        // The game brings its own.
        Singleton<IEventBus>.Replace(null);
        return isTriedAgain;
    }

    /// <summary>On the loading screen, like all that happens later.</summary>
    public static void Tell(Exception error, Action tryAgain) =>
        ShowOnScreen(error, tryAgain).DoNotAwait(Log<LoadingScreenViewModel>.Instance);

    private static async Task ShowOnScreen(Exception error, Action tryAgain)
    {
        GameEventBus.Instance = new ConcurrentEventBus();
        var files = new ShippedFolder(Path.Combine(ContentFolders.All[1], "packed"));
        _ = new StartTexts(files, new DeviceInfoEngineAndroid(), ProtoDatabaseProvider.CreateProtoDatabase());
        var screen = Content
            .Load<SceneObject>("start/Loading")
            .WaitInPlace()!
            .Clone(null)
            .Get<LoadingScreenViewModel>()!;
        await screen.HandleException(error);
        tryAgain();
    }
}
