namespace Lexaloo.Ui;

/// <summary>Begins when another animation says so.</summary>
public interface ITriggeredAnimation
{
    void TriggerAnimation();
}
