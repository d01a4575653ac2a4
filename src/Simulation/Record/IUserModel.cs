using Lexaloo.Common.Identifiers;

namespace Lexaloo.Simulation.Record;

public interface IUserModel
{
    HqxId HqxId { get; }
}
