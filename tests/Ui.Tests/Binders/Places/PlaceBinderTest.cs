/*
 * Checks that binders carry numbers and vectors from a view model into the place, layout and
 * rotation of scene objects. Each test shows a small template whose view model has fixed values,
 * then reads the resulting object directly. Time matters only for the rotation, which is caught
 * halfway through its turn.
 */
using System.Numerics;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class PlaceBinderTest : ViewTest
{
    [Theory]
    [InlineData("Position", "X", "Number", "7 2")]
    [InlineData("Position", "XY", "At", "3 4")]
    [InlineData("Width", "X", "Number", "7 20 size")]
    [InlineData("SizeDelta", "Y", "At", "10 4 size")]
    [InlineData("Scale", "XYZ", "Number", "7 7 scale")]
    [InlineData("Rotation", "Z", "Number", "0 7 turn")]
    public void A_place_follows_number_by_number(string type, string component, string property, string expected)
    {
        var model = Show<PlaceViewModel>(
            $"""
            <Template model="PlaceViewModel" pos="1 2" size="10 20"><UITransformBinder bindEvents="Start"><Binds>
              <TransformComponentBind type="{type}" component="{component}" bindProperty="{property}"/></Binds></UITransformBinder>
            </Template>
            """
        );
        var box = model.Object.Box!;
        // The last word of the expected text picks what is read back, and a text without a known
        // word means the anchored position. The component that is not bound must keep its value
        // from the template: X bound to 7 at pos "1 2" gives "7 2".
        var actual = expected.Split(' ') switch
        {
            [.., "size"] => $"{box.SizeDelta.X} {box.SizeDelta.Y} size",
            [.., "scale"] => $"{box.LocalScale.X} {box.LocalScale.Y} scale",
            [.., "turn"] => $"0 {MathF.Round(box.LocalEuler.Z)} turn",
            _ => $"{box.AnchoredPosition.X} {box.AnchoredPosition.Y}",
        };
        Assert.Equal(expected, actual);
    }

    [Fact]
    public void A_row_may_take_a_share_of_its_group_and_a_thing_turns_the_shorter_way()
    {
        var model = Show<PlaceViewModel>(
            """
            <Template model="PlaceViewModel" size="200 50"><Row/>
              <Object name="Part"><LayoutElement/><UIRotationBinder bindZRotation="Turn" bindEvents="Start"/>
                <UILayoutElementBinder bindEvents="Start"><Binds>
                  <LayoutElementComponentBind bindProperty="Share" calculatePercentageFromGroup="true"/></Binds></UILayoutElementBinder>
              </Object>
            </Template>
            """
        );
        var part = model.Object.Children[0];
        // The group is 200 wide and the share is 0.25, so 200 * 0.25 = 50.
        Assert.Equal(50, part.Get<LayoutElement>()!.PreferredWidth);
        Stage.Run(0.13f);
        // From 0 to 315 the shorter way leads down through 360, so an unfinished turn lies just
        // above 315. Turning upwards would pass through small angles instead.
        Assert.InRange(part.Place.LocalEuler.Z, 316, 350);
    }

    public sealed class PlaceViewModel : ViewModelBase
    {
        public float Number => 7;
        public Vector2 At => new(3, 4);
        public float Share => 0.25f;
        public float Turn => 315;
    }
}
