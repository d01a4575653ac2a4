/*
 * Checks SvgReader with short drawings. Good ones are made into a texture and sampled at two
 * points, bad ones must throw a FormatException that names the line and the element, and the
 * drawings of the content only have to be read without an exception.
 */
using System.Text;
using Lightbox;

namespace Lexaloo.Tests.Drawing;

public class SvgTest
{
    [Theory]
    [InlineData("<rect x='2' y='2' width='6' height='6' fill='#F00'/>", "#FF0000", "#00000000")]
    [InlineData(
        "<g fill='#00F' transform='translate(2 2) scale(2)'><circle cx='1.5' cy='1.5' r='1.5'/></g>",
        "#0000FF",
        "#00000000"
    )]
    [InlineData("<path fill='currentColor' d='M0 0H10V10H0z'/>", "#FFFFFF", "#FFFFFF")]
    [InlineData("<path fill-rule='evenodd' d='M0 0H10V10H0zM2 2H8V8H2z'/>", "#00000000", "#000000")]
    [InlineData(
        "<use href='#a' x='1'/><defs><rect id='a' width='9' height='10' fill='#F00'/></defs>",
        "#FF0000",
        "#00000000"
    )]
    [InlineData(
        "<rect width='10' height='10' fill='url(#g)'/><linearGradient id='g' x2='0' y2='1'><stop stop-color='#F00'/><stop offset='0.4' stop-color='#00F'/></linearGradient>",
        "#0000FF",
        "#E6001A"
    )]
    [InlineData(
        "<clipPath id='c'><rect x='4' width='4' height='10'/></clipPath><rect clip-path='url(#c)' width='10' height='10'/>",
        "#000000",
        "#00000000"
    )]
    public void Shapes_are_painted(string body, string middle, string corner)
    {
        var texture = new Texture("drawn", Read($"<svg viewBox='0 0 10 10'>{body}</svg>"));
        // Sampling counts y from the bottom, so these are the points (5.5, 5.5) and (0.5, 0.5) of
        // the drawing, near its middle and its top left corner. For the corner only the alpha is
        // compared.
        Assert.Equal(Color.Parse(middle), texture.Sample(new(0.55f, 0.45f)));
        Assert.Equal(Color.Parse(corner).A, texture.Sample(new(0.05f, 0.95f)).A);
    }

    /// <summary>
    /// A drawing that uses itself, directly or by way of another, must be refused, as following it
    /// would never end.
    /// </summary>
    [Theory]
    [InlineData("<svg viewBox='0 0 1 1'>\n<blink/></svg>", "line 2: <blink>: isn't known here")]
    [InlineData("<svg viewBox='0 0 1 1'>\n<rect fill='#12'/></svg>", "line 2: <rect>: \"#12\" is no colour")]
    [InlineData(
        "<svg viewBox='0 0 1 1'>\n<g id='a'><use href='#a'/></g></svg>",
        "line 2: <use>: uses what it is part of"
    )]
    [InlineData(
        "<svg viewBox='0 0 1 1'>\n<g id='a'><use href='#b'/></g><g id='b'><use href='#a'/></g></svg>",
        "line 2: <use>: uses what it is part of"
    )]
    [InlineData("<svg/>", "line 1: <svg>: needs a viewBox")]
    public void A_mistake_is_told_with_its_line(string text, string message) =>
        Assert.Equal(message, Assert.Throws<FormatException>(() => Read(text)).Message);

    [Fact]
    public void All_pictures_of_the_content_can_be_read()
    {
        // The content has to be there before this runs: a missing folder throws, and an empty one
        // fails below instead of passing with nothing read.
        var folder = Path.Combine(Repository.Root, "artifacts", "content");
        var files = Directory.GetFiles(folder, "*.svg", SearchOption.AllDirectories);
        Assert.NotEmpty(files);
        Parallel.ForEach(files, file =>
        {
            using var stream = File.OpenRead(file);
            SvgReader.Read(stream);
        });
    }

    private static VectorDrawing Read(string text) => SvgReader.Read(new MemoryStream(Encoding.UTF8.GetBytes(text)));
}
