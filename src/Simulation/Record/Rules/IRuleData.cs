namespace Lexaloo.Simulation.Record.Rules;

/// <summary>The values of a rule; a rule reads them anew each time, since they can change while a game runs.</summary>
public interface IRuleData
{
    /// <summary>The rule comes before those already in the list.</summary>
    bool InsertFirst { get; }
}
