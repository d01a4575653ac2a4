using Lexaloo.Client;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class StartWordsTest
{
    [Theory]
    [InlineData("de_AT", HostLack.Library, "Lexaloo braucht einen Teil des Systems, der hier fehlt: libX.")]
    [InlineData("pt-BR", HostLack.Display, "O Lexaloo não consegue abrir uma janela nesta tela.")]
    [InlineData("fr", HostLack.Content, "Il manque des parties du jeu.")]
    [InlineData("ja_JP", HostLack.Content, "Parts of the game are missing.")]
    public void Why_the_game_doesnt_open_is_said_in_the_players_language(string locale, HostLack lack, string text) =>
        Assert.StartsWith(text, StartWords.Explain(locale, new HostProblem("for the console", lack, "libX")));

    [Fact]
    public void Options_that_nobody_understands_are_named() =>
        Assert.StartsWith(
            "Lexaloo versteht diese Optionen nicht: --nonsense 7.",
            StartWords.ExplainOptions("de_DE", ["--nonsense", "7"])
        );

    [Fact]
    public void What_nobody_foresaw_is_said_too()
    {
        var missing = new TypeInitializationException("x", new DllNotFoundException("Unable to load 'libX'"));
        Assert.Contains("libX", StartWords.Explain("it_IT", missing));
        var own = new DllNotFoundException("Unable to load shared library 'libSkiaSharp' or one of its dependencies.");
        Assert.StartsWith("Teile des Spiels fehlen.", StartWords.Explain("de_DE", own));
        Assert.StartsWith("Das Spiel konnte nicht starten.", StartWords.Explain("de_DE", new FormatException("--x")));
    }
}
