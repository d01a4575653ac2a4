/*
 * Names the board's two zoom levels; the default value is zoomed out.
 */
namespace Lexaloo.Game;

public enum BoardZoomState
{
    ZoomedOut = 0,
    ZoomedIn = 1,
}
