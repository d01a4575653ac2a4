/*
 * How a badge shows; Hide comes first, so new badge models start hidden.
 */
namespace Lexaloo.Ui;

public enum BadgeDisplayType
{
    Hide,
    Text,
    BlankDot,
}
