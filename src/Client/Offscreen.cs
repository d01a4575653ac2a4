using Lexaloo.Client.Gallery;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>What the program does without a window.</summary>
internal static class Offscreen
{
    // Until whatever comes in with a movement has arrived.
    private const float SettleSeconds = 1;

    public static int Picture(CommandLine line) => Show(line, stage => stage.Picture(line.Arguments[1]));

    public static int Describe(CommandLine line) => Show(line, stage => Console.Write(stage.Describe()));

    public static int Play(CommandLine line)
    {
        using var profile = new ProfileFolder(line.DataFolder, line.Profile);
        return Play(
            line.Device,
            stage =>
                new Script(stage, Console.Out, () => GameComponent.Open(OwnBackend.Place(line))).Run(
                    File.ReadLines(line.Arguments[0])
                ),
            profile.Path
        );
    }

    private static int Show(CommandLine line, Action<TestStage> look) => Play(line.Device, stage =>
        {
            using var app = new SampleApp(line.Language);
            if (app.Show(line.Arguments[0]) is not { } showing)
                stage.Show(line.Arguments[0]);
            else
                while (!showing.IsCompleted)
                {
                    stage.Frame();
                    Thread.Yield();
                }
            stage.Run(SettleSeconds);
            look(stage);
        });

    private static int Play(Device device, Action<TestStage> play, string? dataFolder = null)
    {
        using var stage = new TestStage(device, dataFolder);
        try
        {
            play(stage);
        }
        catch (InvalidOperationException error)
        {
            Console.Error.WriteLine(error.Message);
            stage.TakeErrors();
            return 1;
        }
        // They have been printed.
        return stage.TakeErrors().Length == 0 ? 0 : 1;
    }
}
