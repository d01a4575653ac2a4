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
        using var stage = new Stage(new StopwatchSource(), new Host(window.Device));
        window.Show(stage, static size => new Area(Vector2.Zero, size));
        var random = new Random(RandomNumberGenerator.GetInt32(int.MaxValue));
        new TableApp(random, choice => Match.Deal(choice, random.Next()), Task.Run).ChooseGame();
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
