using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Who plays, where, and how long. The same one goes the same way again.</summary>
public sealed record Outing(int Seed, string Language, string Device, int Steps)
{
    private const string Variable = "OUTING";

    internal Device Screen => Lightbox.Device.Find(Device)!;

    internal string Locale => Locales.ByLanguage[Language];

    /// <summary>What the environment names, as "7 de Window1280 5000".</summary>
    public static Outing? OfEnvironment() =>
        Environment.GetEnvironmentVariable(Variable)?.Split(' ') is [var seed, var language, var device, var steps]
            ? new(Number(seed), language, device, Number(steps))
            : null;

    /// <summary>The same gets the same chance again, whatever came before it.</summary>
    public Random ChanceOf(string what) =>
        new(BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes($"{Seed} {what}"))));

    /// <returns>How to go the same way again.</returns>
    public override string ToString() =>
        $"{Variable}=\"{Seed} {Language} {Device} {Steps}\" dotnet run --project tests/Client.Tests -- "
        + $"--long -method '*.{nameof(RestlessGuestTest.The_outing_that_was_asked_for)}'";

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
