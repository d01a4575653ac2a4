namespace Brisko.Core.QLogger;

/// <summary>Where log messages go. Called on the thread that logs.</summary>
public interface IAppender
{
    void WriteMessage(LogLevel level, string name, string message, Exception? e);
}
