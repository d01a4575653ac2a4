using System.Globalization;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Numbers the copies of a template, so that tests and scripts find Row_03.</summary>
internal static class CellNames
{
    /// <param name="index">The first one has 0 and is called Row_01.</param>
    public static string Of(SceneObject template, int index) =>
        string.Create(CultureInfo.InvariantCulture, $"{template.Name}_{index + 1:D2}");
}
