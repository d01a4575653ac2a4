namespace Lexaloo.Ui;

/// <summary>When a binder reads its view model, besides each change that concerns it.</summary>
[Flags]
public enum BindEvents
{
    None = 0,
    Start = 1,
    OnEnable = 2,
    Gesture = 32,
}
