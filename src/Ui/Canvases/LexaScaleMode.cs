namespace Lexaloo.Ui;

/// <summary>What a canvas shows, and so which width it is drawn for.</summary>
public enum LexaScaleMode
{
    MainUI,
    GameBoard,
    WordWheel,
    DedidAdozav,
}
