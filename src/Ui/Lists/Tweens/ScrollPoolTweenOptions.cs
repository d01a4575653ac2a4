/*
 * Sets the pause between the cells' tweens, 0.2 seconds unless changed.
 */
using Lightbox;

namespace Lexaloo.Ui;

public sealed class ScrollPoolTweenOptions
{
    /// <summary>Seconds.</summary>
    [Set]
    public float DelayBetweenItems { get; set; } = 0.2f;
}
