/*
 * Says why the inventory is fetched, with a fixed text for serialisation.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Game;

public enum FetchInventoryReason
{
    [EnumMember(Value = "cold_launch")]
    ColdLaunch = 0,
}
