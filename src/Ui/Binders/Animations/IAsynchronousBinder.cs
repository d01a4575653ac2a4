namespace Lexaloo.Ui;

/// <summary>Shows over some time what it binds.</summary>
public interface IAsynchronousBinder
{
    bool IsBindComplete();
}
