namespace Lexaloo.Ui;

public interface IBackButtonHandler
{
    /// <returns>True when that was all the key should do.</returns>
    bool OnBackButton();
}
