namespace Brisko.Core.QLogger;

public class LoggerBase(string name)
{
    public void InfoParams(string message, params object?[] args) => Write("Info", null, message, args);

    public void Warn(string message, params object?[] args) => Write("Warn", null, message, args);

    public void Warn(Exception e, string message, params object?[] args) => Write("Warn", e, message, args);

    public void WarnParams(string message, params object?[] args) => Write("Warn", null, message, args);

    public void Error(string message, params object?[] args) => Write("Error", null, message, args);

    public void Error(Exception e, string message, params object?[] args) => Write("Error", e, message, args);

    private void Write(string level, Exception? e, string message, object?[] args) =>
        Console.Error.WriteLine($"{level} {name}: {message} [{string.Join(", ", args)}] {e}");
}
