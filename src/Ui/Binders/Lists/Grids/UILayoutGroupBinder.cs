/*
 * Writes bound numbers into the padding of a layout group, one side for each entry of Binds. The
 * entries are applied in order, so of two for the same side the later valid one wins.
 */
using System.Globalization;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Sets sides of the padding of a layout group. What isn't a whole number changes nothing.</summary>
public sealed class UILayoutGroupBinder : UIBinderBase
{
    [Set, RequireField]
    public LayoutGroup? GroupAffected { get; set; }

    [Set]
    public LayoutPaddingElementComponentBind[] Binds { get; set; } = [];

    protected override void OnBind()
    {
        if (GroupAffected.OrNull() is not { } group)
            return;
        foreach (var bind in Binds)
        {
            // Going by way of text lets the number 12 and the text "12" both give 12. Null becomes
            // an empty text, which fails to parse like "12.5" and skips the entry.
            var text = Convert.ToString(GetPropertyValue<object>(bind.BindProperty), CultureInfo.InvariantCulture);
            if (!int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var size))
                continue;
            // Each step copies the padding with one side changed, so the other three keep their
            // values.
            group.Padding = bind.Padding switch
            {
                PaddingLayoutGroup.Top => group.Padding with { Top = size },
                PaddingLayoutGroup.Right => group.Padding with { Right = size },
                PaddingLayoutGroup.Left => group.Padding with { Left = size },
                _ => group.Padding with { Bottom = size },
            };
        }
    }
}
