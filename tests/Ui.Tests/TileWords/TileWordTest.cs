/*
 * Checks how TileWord lays a word out on its seven tiles, from size and alignment to custom tiles
 * and animation. Show builds a page with the tiles and the points, and returns the TileWord on it.
 * Read joins the letters of the visible tiles, so an empty string means that no letter is seen,
 * whatever the hidden labels still hold.
 */
using Lexaloo.App;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class TileWordTest : ViewTest
{
    /// <summary>
    /// The settings become attributes of the TileWord itself, while "more" is put beside it as
    /// further elements of the page.
    /// </summary>
    private TileWord Show(float width = 200, string settings = "", string more = "")
    {
        const string Tile = """
            <Object name="T{0}" at="center"><Picture/><TileLetter tileImage="." letterLabel="#L{0}"/>
              <Object name="L{0}"><Label/></Object></Object>
            """;
        var tiles = string.Concat(
            Enumerable.Range(1, 7).Select(static i => Tile.Replace("{0}", $"{i}", StringComparison.Ordinal))
        );
        Views.Template(
            "Page",
            $"""
            <Template size="{width} 30">
              <TileWord tileLetters="#T1 #T2 #T3 #T4 #T5 #T6 #T7" pointsContainer="#Points" pointsLabel="#Number" {settings}/>
              {more}{tiles}
              <Object name="Points"><ToggleableVisibility/><Object name="Number"><Label/></Object></Object>
            </Template>
            """
        );
        return Stage.Show("Page").Get<TileWord>()!;
    }

    private static string Read(TileWord word) =>
        string.Concat(
            word.TileLetters.Where(static tile => tile.IsVisible).Select(static tile => tile.LetterLabel!.Text)
        );

    /// <summary>
    /// For "owlet" the page is 5 * 25 = 125 wide. The first tile's centre is then half a tile from
    /// the left edge (12.5), two tiles left of the middle (-50) or four and a half tiles left of
    /// the right edge (-112.5).
    /// </summary>
    [Theory]
    [InlineData("Left", "owlet", 25, 12.5f)]
    [InlineData("Center", "owlet", 25, -50)]
    [InlineData("Right", "owlet", 25, -112.5f)]
    [InlineData("Left", "toucans", 20, 10)]
    public void Tiles_are_as_large_as_the_width_allows(string alignment, string text, float size, float x)
    {
        var word = Show(width: text.Length * size, $"wordAlignment='{alignment}'");
        word.SetWord(text, points: -1);
        Assert.Equal(text.ToUpperInvariant(), Read(word));
        var first = word.TileLetters[0].Object.Box!;
        Assert.Equal((size, x), (first.Area.Width, first.LocalPosition.X));
        Assert.False(word.PointsContainer!.IsVisible);
        Assert.Equal(size * text.Length, word.WotdFullWidth);
    }

    [Fact]
    public void A_character_has_one_tile_however_it_is_stored()
    {
        var word = Show();
        // Five characters of one to five UTF-16 units each: a letter, a surrogate pair, a letter
        // with a combining accent, a joined emoji and half a pair.
        word.SetWord("a😀e\u0301👩‍🚀\uD83D", points: -1);
        Assert.Equal(
            ["A", "😀", "E\u0301", "👩‍🚀", "\uD83D"],
            word.TileLetters[..word.Length].Select(static tile => tile.LetterLabel!.Text)
        );
        Assert.False(word.TileLetters[5].IsVisible);
    }

    [Fact]
    public void A_word_without_room_shows_its_beginning()
    {
        var word = Show();
        // Nine letters meet seven tiles: the first seven are shown and an error names the length.
        word.SetWord("pelicanry", points: 12);
        Assert.Equal(("PELICAN", "12"), (Read(word), word.PointsLabel!.Text));
        Assert.Contains("(9) is longer", Assert.Single(TakeErrors()));
        word.HideAll();
        Assert.Equal("", Read(word));
    }

    [Fact]
    public void A_word_in_another_style_never_looks_plain_where_a_plain_one_stood()
    {
        Views.Write("oak.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 10 10'/>");
        var word = Show();
        word.SetWord("owl", points: -1);
        word.HideAll();
        word.SetCustomTilesetAssetId(AssetRef.Of("oak"));
        Assert.Equal("", Read(word));
        word.SetWord("fox", points: -1);
        // The new tile picture isn't there yet, so the word stays hidden rather than appear on the
        // old tiles; a few frames later both come together.
        Assert.Equal("", Read(word));
        Stage.Frame(3);
        Assert.Equal(("FOX", "oak"), (Read(word), word.TileLetters[0].TileImage!.Sprite?.Name));
    }

    [Fact]
    public void Letters_pop_up_one_by_one_and_then_the_points()
    {
        var word = Show(more: "<TileWordAnimationController reanimateOnWordChange='true'/>");
        word.SetWord("owl", points: 6);
        var seen = new List<string>();
        for (var i = 0; i < 60; i++)
        {
            var now = Read(word) + (word.PointsContainer!.IsVisible ? "6" : "");
            // Keeps changes only, so the order counts and not the timing. An empty first reading
            // would be kept too, which means that "O" has to stand before the first frame.
            if (seen.LastOrDefault() != now)
                seen.Add(now);
            Stage.Run(1 / 60f);
        }
        Assert.Equal(["O", "OW", "OWL", "OWL6"], seen);
    }
}
