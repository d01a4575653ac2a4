using Lightbox;

namespace Lexaloo.Client;

/// <summary>What the program does without a window.</summary>
internal static class Offscreen
{
    // Until whatever comes in with a movement has arrived.
    private const float SettleSeconds = 1;

    public static int Picture(Device device, string address, string file) => Play(device, stage =>
        {
            stage.Show(address);
            stage.Run(SettleSeconds);
            stage.Picture(file);
        });

    public static int Describe(Device device, string address) => Play(device, stage =>
        {
            stage.Show(address);
            stage.Run(SettleSeconds);
            Console.Write(stage.Describe());
        });

    public static int Play(Device device, string script) =>
        Play(device, stage => new Script(stage, Console.Out).Run(File.ReadLines(script)));

    private static int Play(Device device, Action<TestStage> play)
    {
        using var stage = new TestStage(device);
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
