/*
 * Opens a window of its own, puts a stage in it and starts the choice of a game there. Everything
 * is set up before the window runs, and stage and window are disposed when Run returns.
 */
using System.Numerics;
using System.Security.Cryptography;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>Plays against the computer in a window.</summary>
internal static class TableWindow
{
    /// <param name="endWhenShown">Says when the first frame is on the screen, and ends.</param>
    public static void Run(bool useGl, bool endWhenShown = false)
    {
        using var window = new AppWindow("Lexaloo", 450, 860, useGl);
        // Built on the window's device, and declared after the window so that it is disposed
        // before it.
        using var stage = new Stage(new StopwatchSource(), new Host(window.Device with { DesignWidth = 375 }));
        window.Show(stage, static size => new Area(Vector2.Zero, size));
        var random = new Random(RandomNumberGenerator.GetInt32(int.MaxValue));
#pragma warning disable RS0030 // The opponent thinks for seconds, and the game moves on meanwhile.
        new TableApp(random, choice => Match.Deal(choice, random.Next()), Task.Run).ChooseGame();
#pragma warning restore RS0030
        // Hooked up before Run, so that the first appearance isn't missed.
        if (endWhenShown)
        {
            window.Appeared += () =>
            {
                Console.WriteLine("shown");
                window.Close();
            };
        }
        window.Run();
    }
}
