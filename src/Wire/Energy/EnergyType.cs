/*
 * Names two kinds of energy; SoloSeriesEnergy has its wire text from EnumMember.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

public enum EnergyType
{
    QuickPlayEvent = 0,

    [EnumMember(Value = "solo_series_energy")]
    SoloSeriesEnergy = 1,
}
