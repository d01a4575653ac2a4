/*
 * Checks how Photo.MakeSquare turns the bytes of an image into a small square one, by decoding its
 * result again and sampling colours, and that it returns null for bytes that hold no image.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Drawing;

public sealed class PhotoTest
{
    /// <summary>Three squares side by side: red, green and blue.</summary>
    private const string Squares =
        "iVBORw0KGgoAAAANSUhEUgAAABgAAAAICAIAAABsw6g0AAAABGdBTUEAALGPC/xhBQAAACBjSFJNAAB6JgAAgIQAAPoAAACA6AAAdTAAAOpgAAA6mAAAF3CculE8AAAABmJLR0QA/wD/AP+gvaeTAAAAB3RJTUUH6gwYAQoGORgnvQAAABBjYU52AAAACAAAAAgAAAAAAAAAALLtVtkAAAAZSURBVCjPY/zPgB0wkijBxEAlMGrQUDQIAJydAw+hJG0jAAAAJXRFWHRkYXRlOmNyZWF0ZQAyMDI2LTEyLTI0VDAxOjEwOjA2KzAwOjAwEHvu+gAAACV0RVh0ZGF0ZTptb2RpZnkAMjAyNi0xMi0yNFQwMToxMDowNiswMDowMGEmVkYAAAAASUVORK5CYII=";

    [Fact]
    public void The_middle_of_a_picture_is_cut_out()
    {
        using var stage = new TestStage(Device.Phone375);
        var photo = Photo.MakeSquare(Convert.FromBase64String(Squares), 6)!;
        var picture = Texture.Decode("photo", photo)!;
        Assert.Equal((6, 6), (picture.Width, picture.Height));
        // Near the corner as in the centre only green may show, since the red and blue squares lie
        // outside the middle cut. Limits instead of exact colours leave room for slight shifts.
        var (corner, centre) = (picture.Sample(new Vector2(0.1f, 0.1f)), picture.Sample(new Vector2(0.5f, 0.5f)));
        Assert.True(corner.G > 200 && centre.G > 200 && corner.R < 60 && centre.B < 60);
    }

    [Fact]
    public void What_is_no_picture_stays_none() => Assert.Null(Photo.MakeSquare("no picture"u8, 6));
}
