/*
 * Holds the one factory through which callers get loggers by name or type.
 */
namespace Brisko.Core.QLogger;

public static class LoggerFactory
{
    public static LoggerFactoryBase Instance { get; } = new LoggerFactoryQLogger();
}
