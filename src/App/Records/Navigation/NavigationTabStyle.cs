namespace Lexaloo.App;

public enum NavigationTabStyle
{
    Default = 0,
    Rounded = 1,
}
