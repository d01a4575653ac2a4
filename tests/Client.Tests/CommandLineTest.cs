using Lexaloo.Client;

namespace Lexaloo.Tests;

public sealed class CommandLineTest
{
    [Theory]
    [InlineData("--data", "")]
    [InlineData("--samples", " ")]
    [InlineData("--picture", "DialogSamples/Error", "")]
    [InlineData("--device")]
    public void An_option_without_its_word_is_named(params string[] words) =>
        Assert.StartsWith(words[0], Assert.Throws<FormatException>(() => CommandLine.Parse(words)).Message);
}
