/*
 * Draws lines on the stage and probes pixels beside them to check width, place and simplified
 * points.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Drawing;

public class LineTest : DrawingTest
{
    [Fact]
    public void A_line_runs_through_its_points_from_one_width_to_the_other()
    {
        var line = Make();
        line.Points = [new(0, 0, 0), new(40, 0, 0), new(40, 40, 0)];
        (line.StartWidth, line.EndWidth) = (4, 12);
        Draw();
        // The line is 80 long and starts at 10, 10. Here, 2 along, it is 4.2 wide and reaches up
        // to 12.1; at 77 along it is 11.7 wide and reaches right to 55.9.
        Assert.Equal((Color.White, Color.Black), (At(12, 10), At(12, 14)));
        Assert.Equal((Color.White, Color.Black), (At(54, 47), At(58, 47)));
    }

    [Fact]
    public void Points_in_the_world_stay_when_the_object_moves()
    {
        var line = Make();
        line.WorldSpace = true;
        line.Points = [line.Place.Position, line.Place.Position + new Vector3(20, 0, 0)];
        line.StartWidth = line.EndWidth = 6;
        Draw();
        Assert.Equal(Color.White, At(20, 10));
        line.Place.Position += new Vector3(0, 50, 0);
        Draw();
        Assert.Equal((Color.White, Color.Black), (At(20, 10), At(20, 60)));
    }

    [Fact]
    public void Simplifying_leaves_out_what_hardly_bends_the_line()
    {
        var line = Make();
        line.Points = [new(0, 0, 0), new(10, 0.5f, 0), new(20, 0, 0), new(20, 20, 0)];
        line.Simplify(1);
        // The second point lies 0.5 off the straight way, less than the tolerance of 1, but the
        // corner stays.
        Assert.Equal([new(0, 0, 0), new(20, 0, 0), new(20, 20, 0)], line.Points);
    }

    private Line Make()
    {
        var item = Show(10, 10, 0, 0, Color.Clear);
        // Show adds a picture, which has to go so that the line alone paints.
        item.Get<Picture>()!.Destroy();
        return item.Add<Line>();
    }
}
