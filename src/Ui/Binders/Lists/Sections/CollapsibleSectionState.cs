/*
 * Tells collapsed sections from expanded ones, with Collapsed as the default value.
 */
namespace Lexaloo.Ui;

public enum CollapsibleSectionState
{
    Collapsed,
    Expanded,
}
