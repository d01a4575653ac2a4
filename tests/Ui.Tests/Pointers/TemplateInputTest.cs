/*
 * Builds pages from markup alone and checks that their triggers call methods by name, that a
 * canvas can ignore touches outside its box, and that a pivot can change without moving the box.
 * Calls are counted by a small component placed in the markup beside the triggers.
 */
using System.Numerics;
using Lexaloo.Common.Scenes;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

/// <summary>What lets templates hear of fingers without code of their own.</summary>
public sealed class TemplateInputTest : ViewTest
{
    [Fact]
    public void A_tap_is_heard_and_a_drag_moves_what_lies_below()
    {
        // The page counts the beginning and the end of a drag. The cell counts the finger going
        // down and, through the entry without an event name, the click.
        Views.Template(
            "Page",
            """
            <Template size="300 300"><Canvas/><CanvasRaycaster/><NonDrawingGraphic/><Counter/>
              <DragEventsDetector><OnBeginDrag><Call on="." method="Count"/></OnBeginDrag><OnEndDrag><Call on="." method="Count"/></OnEndDrag></DragEventsDetector>
              <Object name="Cell" size="100 100"><Picture/><Counter/>
                <EventTriggerDragless><Triggers>
                  <Entry><Callback><Call on="." method="Count"/></Callback></Entry>
                  <Entry eventID="PointerDown"><Callback><Call on="." method="Count"/></Callback></Entry>
                </Triggers></EventTriggerDragless>
              </Object>
            </Template>
            """
        );
        var page = Stage.Show("Page");
        var (dragged, touched) = (page.Get<Counter>()!, page.Find("Cell")!.Get<Counter>()!);
        Stage.Tap("Cell");
        // A tap gives the cell two calls, down and click, and the page none.
        Assert.Equal((0, 2), (dragged.Calls, touched.Calls));
        Stage.Drag("Cell", new Vector2(60, 0));
        // A drag adds only the finger going down to the cell, because no click follows it. The
        // page below hears the beginning and the end.
        Assert.Equal((2, 3), (dragged.Calls, touched.Calls));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_canvas_can_be_closed_to_fingers_beside_its_box(bool cullAgainstCanvas)
    {
        // The picture lies 100 to the side of a canvas that is only 50 wide, so it is wholly
        // outside the box of its canvas.
        Views.Template(
            "Page",
            $"""
            <Template><Canvas/><Object name="Small" size="50 50"><Canvas/><CullingGraphicRaycaster cullAgainstCanvas="{cullAgainstCanvas}"/>
              <Object name="Beside" size="50 50" pos="100 0"><Picture/><Counter/><EventTriggerDragless><Triggers><Entry/></Triggers></EventTriggerDragless></Object>
            </Object></Template>
            """
        );
        Stage.Show("Page");
        // With culling nothing catches the tap and the stage throws; without it there is no
        // exception and the type test gives false.
        var error = Record.Exception(() => Stage.Tap("Beside"));
        Assert.Equal(cullAgainstCanvas, error is InvalidOperationException);
    }

    [Fact]
    public void A_box_gets_another_pivot_and_stays_where_it_is()
    {
        Views.Template(
            "Page",
            """<Template box="false"><Object name="Box" size="100 50"><Picture/></Object></Template>"""
        );
        var box = Stage.Show("Page").Find("Box")!.Box!;
        // Both are taken before the pivot changes. The box is 100 by 50 with its pivot in the
        // middle, so moving the pivot to the corner shifts the local position by 50 and 25 while
        // the covered area stays the same.
        var (area, at) = (RectTransformUtils.GetWorldSpaceRect(box), box.LocalPosition);
        box.SetPivotKeepPosition(Vector2.Zero);
        Assert.Equal(
            (area, at - new Vector3(50, 25, 0)),
            (RectTransformUtils.GetWorldSpaceRect(box), box.LocalPosition)
        );
    }

    /// <summary>
    /// The method is public and without parameters, so that markup can call it by its name.
    /// </summary>
    public sealed class Counter : Component
    {
        public int Calls { get; private set; }

        public void Count() => Calls++;
    }
}
