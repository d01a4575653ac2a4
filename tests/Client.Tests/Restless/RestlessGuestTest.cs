namespace Lexaloo.Tests;

/// <summary>Somebody plays in an order that nobody has thought of. What the game promises holds all the same.</summary>
public sealed class RestlessGuestTest
{
    /// <summary>All together take half a minute.</summary>
    [Theory]
    [InlineData(1, "en", "ShortPhone375", 100)]
    [InlineData(2, "de", "Window1280", 100)]
    [InlineData(3, "pt", "ShortPhone375", 100)]
    public void A_short_outing(int seed, string language, string device, int steps) =>
        Go(new(seed, language, device, steps));

    /// <summary>Each takes ten minutes.</summary>
    [Theory(Explicit = true)]
    [InlineData("en", "ShortPhone375")]
    [InlineData("en", "Window1280")]
    [InlineData("de", "ShortPhone375")]
    [InlineData("de", "Window1280")]
    [InlineData("pt", "ShortPhone375")]
    [InlineData("pt", "Window1280")]
    public void A_long_outing(string language, string device) => Go(new(1, language, device, 6_000));

    /// <summary>Several can be on their way at once, each in a process of its own.</summary>
    [Fact(Explicit = true)]
    public void The_outing_that_was_asked_for()
    {
        var outing = Outing.OfEnvironment();
        Assert.SkipWhen(outing is null, "None was.");
        Go(outing);
    }

    private static void Go(Outing outing)
    {
        using var guest = new RestlessGuest(outing);
        guest.Go();
    }
}
