namespace Lexaloo.Ui;

/// <summary>The screens that are switched together for touches.</summary>
public enum RaycasterGroup
{
    Default,
    MainRoot,
    Gameslist,
    Events,
    Standings,
    Store,
    Clubs,
    Friends,
    Gameboard,
}
