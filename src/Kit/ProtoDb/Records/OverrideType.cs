/*
 * Names the kinds of override; zero, the default, is OverrideIdWithValue.
 */
namespace Brisko.ProtoDB;

public enum OverrideType
{
    OverrideIdWithValue,
}
