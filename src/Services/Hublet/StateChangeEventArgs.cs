namespace Brisko.Plenk.Services.Hublet;

public sealed class StateChangeEventArgs(State state) : EventArgs
{
    public State State { get; } = state;
}
