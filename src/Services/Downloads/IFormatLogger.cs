namespace Brisko.DLC;

/// <summary>Where downloads tell what they do. The formats' placeholders are numbered: {0}, {1}.</summary>
public interface IFormatLogger
{
    void TraceParams(string format, params object?[] args);

    void DebugParams(string format, params object?[] args);

    void WarningParams(string format, params object?[] args);

    void ErrorParams(string format, params object?[] args);
}
