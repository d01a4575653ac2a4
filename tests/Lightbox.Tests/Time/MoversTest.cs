/*
 * Checks that a component whose Move returned false, and so came to rest, can be added to the
 * movers again while they are being run. The second mover sets off the first, which therefore
 * moves twice, while nothing sets off the second again.
 */
using Lightbox;

namespace Lexaloo.Tests.Scenes;

public class MoversTest : StageTest
{
    [Fact]
    public void One_that_came_to_rest_can_be_set_off_again_by_the_next_in_the_same_frame()
    {
        var item = new SceneObject("a");
        var first = item.Add<Mover>();
        var second = item.Add<Mover>();
        second.During = first.SetOff;
        first.SetOff();
        second.SetOff();

        Frame(2);

        Assert.Equal((2, 1), (first.Moves, second.Moves));
    }

    private sealed class Mover : Component, IMoving
    {
        public Action? During;

        public int Moves { get; private set; }

        public void SetOff() => Object.Stage!.Movers.Add(this);

        bool IMoving.Move()
        {
            Moves++;
            During?.Invoke();
            return false;
        }
    }
}
