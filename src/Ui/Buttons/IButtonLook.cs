namespace Lexaloo.Ui;

/// <summary>A component beside a button that shows how it stands.</summary>
public interface IButtonLook
{
    void Show(bool isEnabled, bool isPressed);
}
