/*
 * Tells a transfer whether to go on; a new AsyncControlHandle starts with Run, the zero value.
 */
namespace Brisko.DLC;

public enum AsyncControlState
{
    Run = 0,
    Suspend = 1,
    Cancel = 2,
}
