namespace Lexaloo.App;

public interface IPerformanceLog
{
    /// <summary>Sends the record if this player takes part in the measurements.</summary>
    void LogToSplunk(string index, Dictionary<string, object?> fields);
}
