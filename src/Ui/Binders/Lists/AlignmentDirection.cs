/*
 * Names the two axes along which something can be aligned.
 */
namespace Lexaloo.Ui;

public enum AlignmentDirection
{
    Horizontal,
    Vertical,
}
