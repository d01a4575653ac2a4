namespace Brisko.Plenk.Services.Common;

/// <summary>Turns a job into a line and back. The last comma of the line parts its data from what is additional.</summary>
public interface IJobSerializer<T>
{
    string? Serialize(T job);

    /// <returns>Null for what is no job.</returns>
    T? Deserialize(string data, string additional);
}
