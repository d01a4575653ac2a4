using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

internal static class TileWordTweens
{
    private const float LetterUp = 0.23333335f;
    private const float LetterDown = 0.083333336f;
    private const float BubbleIn = 0.25f;

    public static Sequence PopLetter(Placement letter)
    {
        letter.LocalScale = new(0.8f);
        return new Sequence()
            .Append(letter.ScaleTo(1.2f, LetterUp).Ease(Ease.OutBack))
            .Append(letter.ScaleTo(1, LetterDown))
            .On(letter);
    }

    public static Tween PopBubble(Placement bubble) =>
        bubble.ScaleTo(bubble.LocalScale, BubbleIn).From(Vector3.Zero).Ease(Ease.OutBack);
}
