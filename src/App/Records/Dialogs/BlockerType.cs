namespace Lexaloo.App;

/// <summary>What can't be touched while a dialog is open.</summary>
public enum BlockerType
{
    All = 0,
    None = 1,
    GameboardSwap = 2,
    GameboardTileBag = 3,
    GameboardATUX = 4,
}
