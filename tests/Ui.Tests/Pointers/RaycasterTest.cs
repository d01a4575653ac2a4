/*
 * Checks which graphics can be reached by a finger. The first test limits a board to the graphic
 * registered for the touched cell of a grid; the second switches raycasters in named groups
 * through a manager. Both build small templates and look at taps or at the Enabled state.
 */
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class RaycasterTest : ViewTest
{
    /// <summary>
    /// A and B lie in opposite corners, so in a grid of two by two they belong to the first and the
    /// last cell.
    /// </summary>
    private const string Board = """
        <Template><Canvas/><GridGraphicRaycaster/><NonDrawingGraphic/>
          <Object name="A" at="top-left" size="100 100"><Picture/><ProbeButton/></Object>
          <Object name="B" at="bottom-right" size="100 100"><Picture/><ProbeButton/></Object>
        </Template>
        """;

    [Fact]
    public void Only_the_square_below_the_finger_is_asked()
    {
        Views.Template("Board", Board);
        var board = Stage.Show("Board");
        var (a, b) = (board.Find("A")!, board.Find("B")!);
        // The raycaster goes on reading this array: B can't be touched while its cell is null, and
        // filling cells[3] later is enough, without another call to SetState.
        var cells = new Graphic?[4];
        cells[0] = a.Get<Picture>();
        board.Get<GridGraphicRaycaster>()!.SetState(2, 2, cells);
        Stage.Tap("A");
        Assert.Equal(1, a.Get<ProbeButton>()!.Taps);
        Assert.Contains(
            "nothing there catches touches",
            Assert.Throws<InvalidOperationException>(() => Stage.Tap("B")).Message
        );
        cells[3] = b.Get<Picture>();
        // The check is that this tap no longer throws.
        Stage.Tap("B");
    }

    [Fact]
    public void Screens_are_switched_together_and_late_ones_join_in()
    {
        // The board starts inactive, so its raycaster is not yet registered when the groups are
        // first switched.
        Views.Template(
            "Home",
            """
            <Template box="false"><GraphicRaycasterManager/>
              <Object name="Games"><GraphicRaycasterGroup raycasterGroup="Gameslist"/><Canvas/><CanvasRaycaster/><GraphicRaycasterRegister/></Object>
              <Object name="Board" active="false"><GraphicRaycasterGroup raycasterGroup="Gameboard"/><Canvas/><CanvasRaycaster/><GraphicRaycasterRegister/></Object>
            </Template>
            """
        );
        var home = Stage.Show("Home");
        var (games, board) = (home.Find("Games")!.Get<CanvasRaycaster>()!, home.Find("Board")!);
        var manager = home.Get<GraphicRaycasterManager>()!;
        manager.SetGroupStatesAndOppositeToOthers(true, RaycasterGroup.Gameslist);
        Assert.True(games.Enabled);
        board.Active = true;
        // The late raycaster needs a frame to register and take over the state its group was given
        // before.
        Stage.Frame();
        Assert.False(board.Get<CanvasRaycaster>()!.Enabled);
        manager.SetGroupStatesAndOppositeToOthers(true, RaycasterGroup.Gameboard);
        Assert.Equal((false, true), (games.Enabled, board.Get<CanvasRaycaster>()!.Enabled));
    }

    /// <summary>
    /// Counts the clicks that get through, so a test can tell a hit from a tap that merely did not
    /// throw.
    /// </summary>
    public sealed class ProbeButton : Component, IPointerClick
    {
        public int Taps { get; private set; }

        public void OnPointerClick(PointerEvent e) => Taps++;
    }
}
