namespace Brisko.Core.QLogger;

public abstract class LoggerFactoryBase
{
    public abstract LoggerBase ForName(string name);

    /// <summary>The logger is named after the type with its namespace, which is what configurations match.</summary>
    public LoggerBase ForType(Type t) => ForName(t.ToString());
}
