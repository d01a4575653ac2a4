namespace Brisko.Core.QLogger;

/// <summary>Makes a new logger at every call; keep what it returns.</summary>
public sealed class LoggerFactoryQLogger : LoggerFactoryBase
{
    public override LoggerBase ForName(string name) => new Logger(name);
}
