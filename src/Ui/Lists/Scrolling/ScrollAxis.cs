/*
 * Numbers the directions like a vector's components: 0 is X, 1 is Y.
 */
namespace Lexaloo.Ui;

public enum ScrollAxis
{
    Horizontal = 0,
    Vertical = 1,
}
