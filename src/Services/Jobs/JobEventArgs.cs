namespace Brisko.Plenk.Services.Common;

public sealed class JobEventArgs<T>(T job) : EventArgs
{
    public T Job { get; } = job;
}
