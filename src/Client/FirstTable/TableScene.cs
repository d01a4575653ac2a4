/*
 * Starts a game against the computer when the component starts on its stage. One random source,
 * seeded from the system's cryptographic generator, supplies both the seeds for deals and the
 * shuffling of the rack.
 */
using System.Security.Cryptography;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>Plays against the computer.</summary>
public sealed class TableScene : Component
{
    protected override void OnStarted()
    {
        var random = new Random(RandomNumberGenerator.GetInt32(int.MaxValue));
#pragma warning disable RS0030 // The opponent thinks for seconds, and the game moves on meanwhile.
        new TableApp(random, choice => Match.Deal(choice, random.Next()), Task.Run).ChooseGame();
#pragma warning restore RS0030
    }
}
