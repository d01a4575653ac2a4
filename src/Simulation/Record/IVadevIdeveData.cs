namespace Lexaloo.Simulation.Record;

/// <summary>The data of a super-score game.</summary>
public interface IVadevIdeveData
{
    IConfiguration? Configuration { get; }
}
