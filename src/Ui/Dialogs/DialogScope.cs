namespace Lexaloo.Ui;

/// <summary>Keeps a dialog open while something goes on.</summary>
public readonly struct DialogScope(DialogController? controller) : IDisposable
{
    public void Dispose() => controller?.Close();
}
