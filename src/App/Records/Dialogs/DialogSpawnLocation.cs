namespace Lexaloo.App;

public enum DialogSpawnLocation
{
    UIRoot = 0,
    GameboardTop = 1,
    GameboardBottom = 2,
    GameboardMenu = 3,
    GameboardFooter = 4,
}
