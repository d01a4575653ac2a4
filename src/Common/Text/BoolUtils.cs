/*
 * Writes flags as "1" or "0", where bool.ToString gives "True" or "False".
 */
namespace Lexaloo.Common.Text;

public static class BoolUtils
{
    public static string GetNumericString(bool value) => value ? "1" : "0";
}
