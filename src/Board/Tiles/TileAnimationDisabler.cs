namespace Lexaloo.Board;

/// <summary>The tiles that are on their way.</summary>
[Flags]
public enum TileAnimationDisabler
{
    None = 0,
    AnimatingTile0 = 1,
    AnimatingTile1 = 2,
    AnimatingTile2 = 4,
    AnimatingTile3 = 8,
    AnimatingTile4 = 16,
    AnimatingTile5 = 32,
    AnimatingTile6 = 64,
}
