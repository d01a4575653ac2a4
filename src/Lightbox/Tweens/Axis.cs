/*
 * Names one of three axes; X, being first, is the default value.
 */
namespace Lightbox;

public enum Axis
{
    X,
    Y,
    Z,
}
