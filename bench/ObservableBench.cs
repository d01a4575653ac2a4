using Brisko.ObservableFramework;

namespace Lexaloo.Bench;

public static class ObservableBench
{
    public static void Run()
    {
        var observable = new Observable<int>();
        var heard = 0;
        observable.Changed += (_, _) => heard++;
        var next = 0;
        Measure.Case("observables: set with one Changed subscriber", () => observable.Value = ++next);
    }
}
