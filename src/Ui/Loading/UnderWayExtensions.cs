using Brisko.ObservableFramework;

namespace Lexaloo.Ui;

public static class UnderWayExtensions
{
    /// <summary>Something is under way until the scope is disposed, however it ends. Who looks at the value doesn't begin it twice.</summary>
    /// <param name="then">Follows at the end.</param>
    public static UnderWayScope Begin(this Observable<bool> isUnderWay, Action? then = null)
    {
        isUnderWay.Value = true;
        return new(isUnderWay, then);
    }
}
