namespace Lightbox;

public enum LogKind
{
    Error,
    Assertion,
    Warning,
    Log,
    Exception,
}
