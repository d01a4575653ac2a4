/*
 * Checks labels from the text to the pixels: colours, wrapping, links, styles, mesh modifiers and
 * the fonts that stand in for others. Write puts a label on the stage, Draw paints a picture, and
 * the tests read it through At and Pixels or ask the label itself. Many of them compare two
 * pictures, so the first has to be summed or copied before the next is drawn.
 */
using System.Numerics;
using Lexaloo.Tests.Drawing;
using Lightbox;

namespace Lexaloo.Tests.Texts;

public class LabelTest : DrawingTest
{
    private static readonly Color Red = new(255, 0, 0);

    /// <summary>
    /// Show makes an item with a picture, which is removed so that the label alone is painted. The
    /// label covers 0 to 100 across and 50 to 80 upwards by default.
    /// </summary>
    private Label Write(string text, float width = 100, float height = 30)
    {
        var item = Show(0, 50, width, height, Color.Clear);
        item.Get<Picture>()!.Destroy();
        var label = item.Add<Label>();
        label.Text = text;
        return label;
    }

    [Fact]
    public void Letters_have_the_colour_of_the_label_of_their_tag_or_of_their_picture()
    {
        var label = Write("<color=#00FF00>█</color>█🟩");
        (label.Size, label.Color) = (30, Red);
        Draw();
        // The first block has the colour of its tag, and the second that of the label.
        Assert.Equal([new(0, 255, 0), Red], new[] { At(5, 65), At(45, 65) });
        // The emoji is a picture and keeps its own green, although the label is red.
        Assert.True(At(78, 60) is { G: > 150, R: < 80 });

        label.Object.Add<Group>().Alpha = 0;
        Draw();
        Assert.Equal(Color.Black, At(45, 65));
    }

    [Fact]
    public void It_is_painted_anew_when_it_changes_and_not_otherwise()
    {
        var label = Write("one");
        Draw();
        label.Text = "one";
        label.Size = 14;
        // Neither assignment counts as a change, so nothing is painted and Draw returns an empty
        // text.
        Assert.Equal("", Draw());
        label.Text = "two";
        Assert.NotEqual("", Draw());
        Assert.Equal("", Draw());
    }

    [Fact]
    public void It_tells_how_large_it_wants_to_be()
    {
        var label = Write("A text of some length", 60);
        // Without a width the text stays on one line; at 60 it takes three.
        var one = label.PreferredSize();
        var wrapped = label.PreferredSize(width: 60);

        Assert.Equal(one, label.PreferredSize("A text of some length"));
        Assert.True(wrapped.X <= 60 && wrapped.Y == one.Y * 3);
        label.Wrap = true;
        // Even with wrapping on, the preferred width is that of the single line. The preferred
        // height follows from the label's actual width of 60.
        Assert.Equal((one.X, wrapped.Y), (label.Measure(0).Preferred, label.Measure(1).Preferred));

        label.Object.Add<SizeFitter>().Vertical = Fit.Preferred;
        Frame();
        Assert.Equal(wrapped.Y, label.Box!.Area.Height);
    }

    [Fact]
    public void Named_styles_hold_for_texts_that_were_shown_before_too()
    {
        var label = Write("<style=\"Loud\">text</style>");
        // Measured while the style is still unknown. The later definition has to reach this text
        // too, so the first measure must not be kept.
        var before = label.PreferredSize();

        Stage.Current.Texts.Styles.Set("Loud", "<size=200%>");
        Assert.Equal(before * 2, label.PreferredSize());
    }

    [Fact]
    public void The_link_under_a_point_is_found()
    {
        var label = Write("Read <link=\"a\">this</link> or <link=\"b\">that</link>");
        Frame();

        Assert.Equal(["a", "b"], label.Links.Select(link => link.Id));
        // Moves a point along the line and joins equal neighbours into one. What is left is the
        // order of hits: nothing, the first link, nothing, the second, nothing.
        var found = Enumerable.Range(0, 100).Select(x => label.LinkAt(new Vector2(x, 65), null));
        Assert.Equal(
            [-1, 0, -1, 1, -1],
            found.Aggregate(new List<int>(), (seen, link) =>
                seen is [.., var last] && last == link ? seen : [.. seen, link]
            )
        );
        // The point lies below the label, which begins at 50.
        Assert.Equal(-1, label.LinkAt(new Vector2(35, 20), null));
    }

    [Fact]
    public void Before_it_is_drawn_it_can_be_changed()
    {
        var label = Write("plain");
        var told = 0;
        void Restyle(TextGraphic text)
        {
            told++;
            // The handler removes itself and changes the text while it is being called. It must
            // run once in three frames, and its text must be the one that stays.
            text.BeforeRender -= Restyle;
            text.Text = "changed";
        }
        label.BeforeRender += Restyle;
        Frame(3);
        Assert.Equal((1, "changed"), (told, label.Text));
    }

    [Fact]
    public void A_modifier_gets_four_vertices_for_each_character_that_shows()
    {
        var label = Write("ab c");
        Draw();
        // Copied, because the pixels are compared with those of later drawings.
        var plain = Pixels.ToArray();
        var lift = label.Object.Add<Lift>();
        // Adding a modifier or changing its value needs this call, so that the shape is built
        // anew.
        label.MarkShape();
        Draw();

        // Three letters with four vertices each; the space has none. So vertex 8 belongs to the
        // third letter.
        Assert.Equal(12, label.Mesh.VertexCount);
        Assert.True(label.Mesh.Vertices[0].Position.X < label.Mesh.Vertices[8].Position.X);
        // Lift still moves by 0, so taking the way through the mesh may hardly change the picture.
        Assert.InRange(Pixels.Zip(plain, (a, b) => Math.Abs(a - b)).Average(), 0, 1);

        lift.By = 10;
        label.MarkShape();
        Draw();
        // The letters moved up but were not cut off: the sum of light stays within a tenth, while
        // the pixels differ.
        Assert.InRange(Pixels.Sum(value => value), plain.Sum(value => value) * 0.9, plain.Sum(value => value) * 1.1);
        Assert.NotEqual(plain, Pixels);
    }

    [Fact]
    public void Dark_letters_keep_their_weight_when_an_effect_begins()
    {
        Show(0, 0, 100, 100, Color.White);
        var label = Write("HEAVIER");
        (label.Color, label.Size) = (new(40, 30, 90), 12);
        Draw();
        // On the white ground, the distance from 255 measures how much dark there is. It may
        // change by 3 percent when the modifier is added.
        var plain = Pixels.Sum(value => 255 - value);
        label.Object.Add<Lift>();
        label.MarkShape();
        Draw();
        Assert.InRange(Pixels.Sum(value => 255 - value), plain * 0.97, plain * 1.03);
    }

    [Theory]
    [InlineData("민준 Kim", "Jua|Nunito")]
    [InlineData("张伟", "ZCOOL KuaiLe")]
    [InlineData("अर्जुन", "Baloo 2")]
    [InlineData("ሰላም", "Nunito")]
    public void Names_of_players_have_letters_or_neutral_dots(string name, string fonts)
    {
        var pieces = Write(name).Layout.Lines[0].Pieces;
        // A text is cut into pieces by font, so a name in two scripts gives two faces.
        Assert.Equal(fonts, string.Join('|', pieces.Select(placed => placed.Piece.Item.Face.ToString())));
        Assert.All(pieces, placed =>
            Assert.True(placed.Piece.Width > 0.3f && !placed.Piece.Glyphs.Contains((ushort)0))
        );
    }

    /// <summary>They may come from a link, a file or another player.</summary>
    [Fact]
    public void Whatever_a_text_holds_it_is_drawn()
    {
        // Among these are lone surrogates, noncharacters, control and direction marks, and tags
        // with absurd numbers.
        string[] texts =
        [
            "\uD83D", // half characters
            "\uDE00",
            "\uDE00\uD83D",
            "a\uD83D b",
            "😀\uDE00",
            "\uD83D\u0301",
            "\uFFFE\uFFFF\uFFFD",
            "\0\t\u0085\u200D\uFE0F\u20E3",
            "\u202E\u2067a\uD83Dب\u2069",
            "<b>\uD83D</b>\uDE00",
            "<size=-5>a</size><indent=NaN>b",
            "😀<size=1e30>a\n😀",
        ];
        var label = Write("");
        foreach (var text in texts)
        {
            (label.Text, label.Rich, label.Wrap) = (text, true, true);
            Draw();
            label.Rich = false;
            Draw();
            var lift = label.Object.Add<Lift>();
            (label.Rich, label.Wrap, label.Align) = (true, false, Align.Right);
            Draw();
            // Removed again, so that the next text starts without a modifier.
            lift.Destroy();
        }
        Assert.Empty(TakeErrors());
    }

    [Fact]
    public void Without_its_font_a_text_shows_in_another()
    {
        var font = Content.Load<FontAsset>("fonts/None").WaitInPlace();
        Assert.Single(TakeErrors());

        Assert.Null(font);
        Assert.Equal("Nunito-700", ((FontAsset)Content.StandInOf(typeof(FontAsset))!).Name);
    }

    [Fact]
    public void A_damaged_font_is_told_of_once_and_texts_do_without_it()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            var good = Path.Combine(Repository.Root, "artifacts/content/fonts/Nunito-700.ttf");
            File.Copy(good, Path.Combine(folder.FullName, "Good.ttf"));
            File.WriteAllText(Path.Combine(folder.FullName, "Bad.ttf"), "no font");
            // The list names Good twice, the damaged Bad, and Gone, for which there is no file.
            File.WriteAllText(Path.Combine(folder.FullName, "list.txt"), "Good Good Bad Gone\n");
            var files = new FolderLocator([folder.FullName]);
            files.Add(new(typeof(FontAsset), "font", [".ttf"]));
            // Placed first, so that this folder is searched before the others.
            Stage.Content.Locators.Insert(0, files);

            Assert.Null(Content.Load<FontAsset>("Bad").WaitInPlace());
            // This also empties the errors, so the count at the end covers just the two drawings.
            Assert.Single(TakeErrors());
            var label = Write("Good 名前");
            label.Font = Content.Load<FontAsset>("Good").WaitInPlace();
            Draw();
            // A second text with the same characters needs the same fonts again, and the errors
            // must not grow with each drawing.
            label.Text = "名前";
            Draw();
            Assert.Equal(2, TakeErrors().Length);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    /// <summary>
    /// A modifier that shifts the letters up. With 0 it changes nothing, which lets a test look at
    /// the modifier's path alone.
    /// </summary>
    private sealed class Lift : Component, IMeshModifier
    {
        public float By { get; set; }

        public void ModifyMesh(MeshBuilder mesh)
        {
            // The reference is needed: without it, a copy of the vertex would be moved and the
            // mesh would stay as it is.
            foreach (ref var vertex in mesh.Vertices)
                vertex.Position.Y += By;
        }
    }
}
