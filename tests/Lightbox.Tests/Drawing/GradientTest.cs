/*
 * Checks how gradients written as keys of time and value are read and blended, and which texts are
 * refused.
 */
using Lightbox;

namespace Lexaloo.Tests.Drawing;

public class GradientTest
{
    /// <summary>
    /// A bare number sets the alpha alone: at 0.25 it is halfway from 1 to 0, hence 80, although
    /// the colour's own alpha is 00.
    /// </summary>
    [Theory]
    [InlineData("0:#000000 1:#FFFFFF", 0.5f, "#808080")]
    [InlineData("0:#000000 1:#FFFFFF", 7f, "#FFFFFF")]
    [InlineData("1:#FFFFFF 0.5:#FF0000", 0f, "#FF0000")]
    [InlineData("0:#FFFFFF 1:#FFFFFF00", 0.5f, "#FFFFFF80")]
    [InlineData("0:#FFFFFF00 0:1 0.5:0", 0.25f, "#FFFFFF80")]
    [InlineData("0:#FF0000 0.5:#FF0000 0.5:#0000FF 1:#0000FF", 0.6f, "#0000FF")]
    public void Colours_and_their_alpha_pass_between_the_keys(string text, float time, string color) =>
        Assert.Equal(color, Gradient.Parse(text).At(time).ToString());

    [Theory]
    [InlineData("")]
    [InlineData("0:1 1:0")]
    [InlineData("2:#FFFFFF")]
    [InlineData("#FFFFFF")]
    public void What_is_none_is_refused(string text) => Assert.False(Gradient.TryParse(text, null, out _));
}
