/*
 * Shows one door as text and flips it. The door comes by name in the data, while its state stays
 * in the kit's Outside.
 */
using Brisko.ObservableFramework;
using Lexaloo.Ui;

namespace Lexaloo.Client.Gallery;

/// <summary>The switch of a door.</summary>
public sealed class SampleDoorViewModel : ViewModelBase
{
    private Door _door;

    public string State => $"{_door}: {(IsOpen.Value ? "open" : "closed")}";

    private Observable<bool> IsOpen => ModelRoot.Plenk.Get<Outside>()[_door];

    public void Switch() => IsOpen.Value = !IsOpen.Value;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Must come before NotifyEverything, since State reads the door. An unknown name throws.
        _door = Enum.Parse<Door>((string)data[0]!);
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
