namespace Lexaloo.Ui;

public interface IBackButtonManager
{
    /// <summary>Whether this device's back key counts at all.</summary>
    bool IsEnabled { get; }

    BackButtonStack BackButtonStack { get; }
}
