namespace Lexaloo.Ui;

public enum ThemeUpdateType
{
    /// <summary>A feature may have another theme now.</summary>
    ThemeChange = 0,

    ConfigLoad = 1,
}
