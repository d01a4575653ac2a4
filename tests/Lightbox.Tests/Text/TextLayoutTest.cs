/*
 * Sets short texts with a Typesetter and checks the resulting TextLayout: which font each piece
 * comes from, where lines end, how text shrinks, is cut and aligned, and where the caret goes.
 * Most expectations are strings in which Shown or TextOf turns the pieces back into the characters
 * they cover, with a bar between lines or pieces. Two tests look at which layouts the typesetter
 * keeps, and the last one sets random texts in random frames. The expected breaks, scales and
 * widths depend on the measures of the fonts, so another font file can change them.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Lightbox;
using Lightbox.Typesetting;

namespace Lexaloo.Tests.Texts;

public class TextLayoutTest
{
    /// <summary>
    /// The test framework makes a new instance of the class for each case, so no case finds layouts
    /// that another one has left in the typesetter.
    /// </summary>
    private readonly Typesetter _setter = new(new StyleSheet());

    [Fact]
    public void Characters_that_a_font_lacks_come_from_its_fallbacks_and_blanks_stay_with_them()
    {
        const string text = "Hi, Σοφία, Дарья! ชื่อ 名前。 12";
        var line = _setter.Set(text, Fonts.Heading, true, new TextFrame(16)).Lines.Single();

        Assert.Equal(
            "Hi, |Σοφία, |Дарья! |ชื่อ |名前。 |12",
            string.Join('|', line.Pieces.Select(placed => TextOf(text, placed)))
        );
        Assert.Equal(
            ["Fredoka", "Rounded Mplus 1c Bold", "Nunito", "Noto Sans Thai", "Rounded Mplus 1c Bold", "Fredoka"],
            line.Pieces.Select(placed => placed.Piece.Item.Face.ToString())
        );
        // Each missing character is told once, in the order of the text. Blanks and the line break
        // are not among them, nor is Σ, though the rest of its word is.
        Assert.Equal("οφίαชื่名前。", Fonts.Text.Missing("Hi, Σοφία ชื่ 名前。\n"));
    }

    [Theory]
    [InlineData("abc مرحبا 123 def", "abc |123|مرحبا | def")]
    [InlineData("مرحبا abc (123)", "abc (123)|مرحبا ")]
    public void Text_that_runs_left_stands_in_the_order_in_which_it_is_seen(string text, string seen)
    {
        var line = _setter.Set(text, Fonts.Text, true, new TextFrame(16)).Lines.Single();

        // Pieces come from left to right, but the characters within each are compared in the order
        // of the text. In the first case the number follows the Arabic word in the text and stands
        // to its left on the line.
        Assert.Equal(seen, string.Join('|', line.Pieces.Select(placed => TextOf(text, placed))));
        // The places must already be in rising order, so that the order of the pieces is the one
        // that is seen.
        Assert.Equal(line.Pieces.Select(placed => placed.X).Order(), line.Pieces.Select(placed => placed.X));
    }

    [Theory]
    [InlineData("one two three four", 80, "one two|three four")]
    [InlineData("one   two three", 90, "one   two|three")]
    [InlineData("a verylongwordthatiswider b", 80, "a|verylongw|ordthatis|wider b")]
    [InlineData("first\r\nsecond\n\nlast", 80, "first|second||last")]
    [InlineData("これは日本語の文です。", 80, "これは日本|語の文で|す。")]
    [InlineData("ขอบคุณที่เล่นเกมกับเรา", 80, "ขอบคุณที่|เล่นเกมกับ|เรา")]
    [InlineData("It costs $12.50 (net)", 80, "It costs|$12.50|(net)")]
    public void Lines_end_between_words_and_in_too_long_ones(string text, float width, string expected)
    {
        var layout = _setter.Set(text, Fonts.Text, true, new TextFrame(16, width, Wrap: true));

        // Blanks at which a line ends belong to no piece, while those inside a line stay, as in
        // "one   two". An empty line has no pieces and gives an empty string between two bars.
        Assert.Equal(expected, Shown(layout));
        Assert.All(layout.Lines, line => Assert.True(line.Width <= width));
    }

    [Theory]
    [InlineData("Games and friends come with you too", 225, "Games and friends|come with you too")]
    [InlineData("One line", 225, "One line")]
    public void Centred_lines_leave_no_word_alone(string text, float width, string expected)
    {
        var frame = new TextFrame(16, width, Wrap: true);
        // Filling the first line as far as possible could leave "too" alone on the second. Centred
        // text is shared out more evenly instead.
        Assert.Equal(expected, Shown(_setter.Set(text, Fonts.Text, true, frame with { Align = Align.Center })));
        // Without centring only the characters are checked, not the place of the break: every line
        // end here replaces exactly one blank.
        Assert.Equal(text, Shown(_setter.Set(text, Fonts.Text, true, frame)).Replace('|', ' '));
    }

    [Theory]
    [InlineData(150, "Silbentrennung")]
    [InlineData(90, "Silbentren-|nung")]
    [InlineData(50, "Sil-|ben-|tren-|nung")]
    public void A_word_that_may_be_parted_shows_its_hyphen_only_at_the_end_of_a_line(float width, string expected)
    {
        // The soft hyphens mark where the word may be parted. They are characters of the text, so
        // they are taken out again before the comparison below, and a visible hyphen is added only
        // where EndsInWord says that the line stops inside the word.
        const string Text = "Sil\u00ADben\u00ADtren\u00ADnung";
        var layout = _setter.Set(Text, Fonts.Text, true, new TextFrame(16, width, Wrap: true));
        var lines = layout.Lines.Select(line =>
            TextOf(Text, line.Pieces[0]).Replace("\u00AD", "") + (line.Line.EndsInWord(Text) ? "-" : "")
        );
        Assert.Equal(expected, string.Join('|', lines));
        foreach (var line in layout.Lines)
        {
            // Sets the expected line by itself, with a real hyphen and unlimited room. Equal
            // widths and equal last glyphs show that the hyphen of a parted word is drawn and also
            // counted in the width of its line.
            var shown = _setter.Set(expected.Split('|')[Array.IndexOf(layout.Lines, line)], Fonts.Text, true, new(16));
            Assert.Equal(shown.Size.X, line.Width, 0.1f);
            Assert.Equal(shown.Lines[0].Pieces[0].Piece.Glyphs[^1], line.Pieces[0].Piece.Glyphs[^1]);
            Assert.True(line.Width <= width);
        }
    }

    [Theory]
    [InlineData("Short", 100, 20, false, "Short", 1)]
    [InlineData("A little too long", 100, 20, false, "A little too long", 0.68)]
    [InlineData("Much too long for one line", 100, 20, false, "Much too long for o…", 0.5)]
    [InlineData("Two lines fit in here", 100, 44, true, "Two lines|fit in here", 0.92)]
    [InlineData(
        "Even at the smallest size not all of this text fits into so low a box",
        100,
        25,
        true,
        "Even at the smallest|size not all of this t…",
        0.5
    )]
    public void Text_shrinks_before_it_is_cut(
        string text,
        float width,
        float height,
        bool wrap,
        string expected,
        double scale
    )
    {
        // Size 20 may go down to 10, so 0.5 is the smallest scale. The second case fits at 0.68, a
        // size of about 13.6, and stays whole; the third still doesn't fit at 0.5 and ends in an
        // ellipsis.
        var layout = _setter.Set(text, Fonts.Text, true, new TextFrame(20, width, height, 10, wrap));

        Assert.Equal(expected, Shown(layout));
        Assert.Equal(scale, layout.Scale, 0.01);
        Assert.InRange(layout.Size.X, 0, width + 0.01f);
    }

    [Fact]
    public void Alignment_shares_out_the_free_room()
    {
        var size = _setter.Set("Text", Fonts.Text, true, new TextFrame(16)).Size;

        var line = _setter.Set("Text", Fonts.Text, true, new TextFrame(16, 100, 60, Align: Align.BottomRight)).Lines[0];
        // All the free room is to the left of the line and above it. Centring, below, puts half of
        // it there.
        Assert.Equal((100 - size.X, 60 - size.Y), (line.X, line.Top));
        line = _setter.Set("Text", Fonts.Text, true, new TextFrame(16, 100, 60, Align: Align.Center)).Lines[0];
        Assert.Equal(((100 - size.X) / 2, (60 - size.Y) / 2), (line.X, line.Top));
    }

    [Fact]
    public void A_blank_keeps_its_width_beside_letters_that_stand_close_to_it()
    {
        // What the blank adds between two letters n is taken as its own width. The sum below then
        // fails if e or V is drawn closer to the blank than its own width allows.
        var blank = WidthOf("n n") - WidthOf("nn");

        Assert.Equal(WidthOf("e") + blank + WidthOf("V"), WidthOf("e V"), 0.1f);

        float WidthOf(string text)
        {
            return _setter.Set(text, Fonts.Heading, true, new TextFrame(16)).Size.X;
        }
    }

    [Fact]
    public void An_indent_holds_for_the_rest_of_its_paragraph()
    {
        var layout = _setter.Set(
            "1.<indent=30>an item of two lines</indent>",
            Fonts.Text,
            true,
            new TextFrame(16, 120, Wrap: true)
        );

        Assert.Equal("1.an item of|two lines", Shown(layout));
        Assert.Equal([0, 30], layout.Lines[0].Pieces.Select(placed => placed.X));
        // The second line comes from wrapping and not from a tag, yet it starts at 30 like the
        // item above it. Only "1.", which stands before the tag, starts at 0.
        Assert.Equal([30], layout.Lines[1].Pieces.Select(placed => placed.X));
    }

    [Theory]
    [InlineData("office", new[] { 0, 1, 2, 3, 4, 5, 6 })]
    [InlineData("a مر b", new[] { 0, 1, 3, 4, 5, 6 })]
    [InlineData("e\u0301a", new[] { 0, 2, 3 })]
    public void The_caret_goes_where_it_is_pointed(string text, int[] fromLeft)
    {
        var layout = _setter.Set(text, Fonts.Text, true, new TextFrame(16));

        // Points from left to right in steps of a quarter, up to a quarter beyond the whole part
        // of the width: for a width of 40.7 the last one is 40.25.
        var found = Enumerable
            .Range(0, (int)layout.Size.X * 4 + 2)
            .Select(x => layout.CaretAt(new Vector2(x / 4f, 5)).Character);
        // Distinct keeps the order in which places are first found, so this checks their sequence
        // too. In the last case 1 is absent, because the caret may not stand between e and its
        // accent.
        Assert.Equal(fromLeft, found.Distinct());
        Assert.Equal(0, layout.Locate(default).X);
        Assert.Equal(layout.Size.X, layout.Locate(new(text.Length)).X, 0.01);
    }

    [Fact]
    public void A_text_that_was_set_before_is_not_set_again()
    {
        var frame = new TextFrame(16);
        var layout = _setter.Set("Text", Fonts.Text, true, frame);

        Assert.Same(layout, _setter.Set("Text", Fonts.Text, true, frame));
        // The frame is part of what a kept layout is found by, so another size must give another
        // layout.
        Assert.NotSame(layout, _setter.Set("Text", Fonts.Text, true, frame with { Size = 17 }));
    }

    [Fact]
    public void Of_long_texts_few_are_kept()
    {
        var layouts = new List<WeakReference>();
        WriteLetterByLetter();
        GC.Collect();
        // Of 30 long layouts some must survive, which shows that they are kept at all, but no more
        // than 12.
        Assert.InRange(layouts.Count(static layout => layout.IsAlive), 1, 12);

        // In a method of its own that is not inlined, so that no local variable on the stack still
        // holds a layout when the collection runs.
        [MethodImpl(MethodImplOptions.NoInlining)]
        void WriteLetterByLetter()
        {
            for (var length = 9_970; length < 10_000; length++)
                layouts.Add(new(_setter.Set(new string('a', length), Fonts.Text, false, new TextFrame(16))));
        }
    }

    [Fact]
    public void No_text_is_too_odd_to_be_set()
    {
        string[] parts =
        [
            "a",
            "word",
            " ",
            "\n",
            "\r\n",
            "\t",
            "\0",
            "\uD83D",
            "\uDC4D",
            "👍🏽",
            "👨‍👩‍👧",
            "\u200D",
            "\uFE0F",
            "\u0301",
            "é",
            "مرحبا",
            "לא",
            "ชื่อ",
            "名",
            "\u202E",
            "\u2067",
            "\u2069",
            "12",
            "ffi",
            "\u00A0",
            "\u00AD",
            "\u2028",
            "\uFFFF",
            "🇫🇮",
            "<b>",
            "</b>",
            "<",
            ">",
            "<size=200%>",
            "<size=0>",
            "<size=-3>",
            "<size=1e30>",
            "<indent=50%>",
            "<indent=-9>",
            "<link=\"x\">",
            "</link>",
            "<br>",
        ];
        // The fixed seed gives the same cases in each run. All choices draw on this one sequence,
        // so a new part or a further call of Next changes the cases that follow.
        var chance = new Random(1);
        for (var i = 0; i < 2000; i++)
        {
            var text = string.Concat(
                Enumerable.Range(0, chance.Next(12)).Select(_ => parts[chance.Next(parts.Length)])
            );
            // Includes frames that make little sense: negative widths and heights, and a smallest
            // size of 5 or 10 that can be above the size itself.
            var frame = new TextFrame(
                chance.Next(1, 40),
                chance.Next(4) == 0 ? float.PositiveInfinity : chance.Next(-5, 200),
                chance.Next(4) == 0 ? float.PositiveInfinity : chance.Next(-5, 60),
                chance.Next(3) * 5,
                chance.Next(2) == 0,
                (Overflow)chance.Next(2),
                (Align)chance.Next(9)
            );
            try
            {
                var layout = _setter.Set(text, Fonts.Text, chance.Next(2) == 0, frame);
                _ = layout.Picture.Bounds;
                // Counts in the text of the layout, which can be shorter than the source when tags
                // are read. The place after the last character is included.
                for (var c = 0; c <= layout.Text.Length; c++)
                {
                    var (x, line) = layout.Locate(new(c));
                    layout.CaretAt(new Vector2(x, line.Top));
                    layout.CharacterAt(new Vector2(x, line.Top));
                }
                // Counting makes sure that a sequence which is computed only on demand is run to
                // its end.
                _ = layout.Cover(0, layout.Text.Length).Count();
            }
            catch (Exception error)
            {
                // Written as JSON, control characters and other invisible ones appear as escapes
                // and can be read in the message.
                Assert.Fail($"{System.Text.Json.JsonSerializer.Serialize(text)} in {frame}: {error}");
            }
        }
    }

    /// <summary>
    /// Pieces stand in the order in which they are seen, so they are sorted by their start to read
    /// as the text does.
    /// </summary>
    private static string Shown(TextLayout layout) =>
        string.Join(
            '|',
            layout.Lines.Select(line =>
                string.Concat(
                    line.Pieces.OrderBy(placed => placed.Piece.Start).Select(placed => TextOf(layout.Text, placed))
                )
            )
        );

    /// <summary>
    /// A piece that covers no characters of the text is taken for the ellipsis of a cut line.
    /// </summary>
    private static string TextOf(string text, PlacedPiece placed) =>
        placed.Piece is { Start: var start, End: var end } && start < end ? text[start..end] : "…";
}
